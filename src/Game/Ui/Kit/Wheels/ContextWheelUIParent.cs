namespace PexloGames;

/// <summary>A group that is shown and hidden without an animation.</summary>
public sealed class ContextWheelUIParent : UIParent
{
    public override void ShowChildren() => Object.LocalScale = Vector3.One;
    public override void HideChildren() => Object.LocalScale = Vector3.Zero;
}
