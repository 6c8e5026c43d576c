namespace PexloGames;

/// <summary>Where a leap over an obstacle begins. The player's animal walks there first.</summary>
public sealed class JumpStart : Component, ITargettable
{
    public bool IsTargettable => true;
    public bool IsTargetted => false;
    public Action? TargettableActionOnPressed => null;
    public string ActionSprite => "";
    public bool UseSmallSprite => false;
    public Action? OnTargetLost { get; set; }
    public bool greyOutButton { get; set; }
    public int PriorityIndex => 0;
    public Vector3 TargetPosition => Object.Position;
    public SceneObject Transform => Object;
    public bool RequiresFacing => false;
    public bool CanTarget(SceneObject targetter) => false;
    public void Target(SceneObject targeter) { }
    public void EndTargetting() { }
}
