namespace Engine;

/// <summary>Values of a single renderer that replace those of its materials. It has no keywords.</summary>
public sealed class PropertyBlock : ShaderValues;
