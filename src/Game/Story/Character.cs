namespace PexloGames;

/// <summary>A speaker in conversations.</summary>
public sealed class Character : DataAsset
{
    public string displayName = "";

    /// <summary>The portrait beside the text.</summary>
    public string spriteName = "";
    public Conversation? defaultConversation;

    public string Name => displayName;
    public string SpriteName => spriteName;
    public Conversation? DefaultConversation => defaultConversation;

    public void SetAvatar(string spriteName) => this.spriteName = spriteName;
}
