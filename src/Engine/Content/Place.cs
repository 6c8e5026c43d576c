namespace Engine;

/// <summary>Where in the game a word of a content file stands, for messages. It is put into words only when there is one.</summary>
sealed record Place(string Name, Place? Within = null)
{
    public Place Child(string name) => new("/" + name, this);
    public Place Component(string type) => new(", " + type, this);
    public Place Field(string name) => new("." + name, this);
    public Place Item(int index) => new($"[{index}]", this);

    public override string ToString() => Within is null ? Name : Within + Name;
}
