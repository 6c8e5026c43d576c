namespace PexloGames;

/// <summary>The place where the jump over an obstacle begins. The player's mount walks there first.</summary>
public sealed partial class JumpStart : Component, ITargettable
{
    public bool IsTargettable => true;
    public bool IsTargetted => false;
    public Action? TargettableActionOnPressed => null;
    public string ActionSprite => "";
    public Action? OnTargetLost { get; set; }
    public bool RequiresFacing => false;
    public bool CanTarget(SceneObject targetter) => false;
    public void Target(SceneObject targeter) { }
    public void EndTargetting() { }
}
