namespace PexloGames;

/// <summary>A group that is there or not, without moving.</summary>
public sealed class ContextWheelUIParent : UIParent
{
    public override void ShowChildren() => Object.LocalScale = Vector3.One;
    public override void HideChildren() => Object.LocalScale = Vector3.Zero;
}
