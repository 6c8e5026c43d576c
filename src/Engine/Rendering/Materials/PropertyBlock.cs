namespace Engine;

/// <summary>Values of one renderer that go before those of its materials. It holds no keywords.</summary>
public sealed class PropertyBlock : ShaderValues
{
    public bool IsEmpty { get; internal set; } = true;
}
