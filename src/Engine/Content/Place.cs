namespace Engine;

/// <summary>The position of a value in a content file, for messages. The text is only built when there is a message.</summary>
sealed record Place(string Name, Place? Within = null, string Joint = "")
{
    public Place Child(string name) => new(name, this, "/");
    public Place Component(string type) => new(type, this, ", ");
    public Place Field(string name) => new(name, this, ".");
    public Place Item(int index) => new($"[{index}]", this);

    public override string ToString() => Within + Joint + Name;
}
