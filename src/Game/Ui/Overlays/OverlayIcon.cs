namespace PexloGames;

/// <summary>A picture that lies over a thing of the world, whether it is near or far.</summary>
public sealed class OverlayIcon : Component, IWorldFollower
{
    public SceneObject? TargetTransform { get => field.Alive(); set; }

    void IWorldFollower.FollowWorld()
    {
        if (TargetTransform is not { } target || Camera.Main is not { } eye || Object.GetAbove<Interface>() is not { } screen) return;

        Object.Position = screen.Over(target.Position, eye) with { Z = 0 };
    }
}
