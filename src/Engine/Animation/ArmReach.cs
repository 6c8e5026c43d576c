namespace Engine;

/// <summary>Lets the right hand of a character reach for something, as far as the weight says.</summary>
[Unfinished("animation")]
public sealed class ArmReach : Component
{
    public SceneObject? rightHandTarget;
    public float rightHandWeight;
}
