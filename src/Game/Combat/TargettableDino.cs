namespace PexloGames;

/// <summary>A dinosaur that can be attacked, tamed or helped.</summary>
[Unfinished("only its size is known")]
public class TargettableDino : Component, ITargetData
{
    public float radius = 1.5f;
    public float maxTargetDistance = 15;
    public float attackDistance = 4;

    public float Radius => radius;
    public float MaxTargetDistance => maxTargetDistance;

    /// <summary>What the main button shows for it.</summary>
    public string GetActionSpriteName() => "";
}
