namespace Engine;

/// <summary>
/// Marks a property that no other type compares. Its owner has a name for each such question, so that all get the same answer; an analyser
/// tells who does it himself.
/// </summary>
/// <param name="instead">What to ask.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AskOwnerAttribute(string instead) : Attribute
{
    public string Instead => instead;
}
