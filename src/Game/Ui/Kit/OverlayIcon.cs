namespace PexloGames;

/// <summary>An icon over an object in the world, visible at any distance.</summary>
public sealed class OverlayIcon : Component, IWorldFollower
{
    public SceneObject? TargetTransform { get => field.Alive(); set; }

    void IWorldFollower.FollowWorld()
    {
        if (TargetTransform is not { } target || Camera.Main is not { } eye || Object.GetAbove<Interface>() is not { } screen) return;

        Object.Position = screen.Over(target.Position, eye) with { Z = 0 };
    }
}
