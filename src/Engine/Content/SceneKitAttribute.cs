namespace Engine;

/// <summary>
/// Marks a part of the kit for makers of scenes: it can be put into content, but nothing uses it yet. Who wants to know how the game works
/// need not read it.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum | AttributeTargets.Interface | AttributeTargets.Delegate)]
public sealed class SceneKitAttribute : Attribute;
