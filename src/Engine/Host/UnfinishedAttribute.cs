namespace Engine;

/// <summary>Marks what others may already call, but which does not do its work yet. Whoever builds it removes the mark.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class UnfinishedAttribute(string missing) : Attribute
{
    public string Missing { get; } = missing;
}
