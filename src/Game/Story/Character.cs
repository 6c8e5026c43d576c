namespace PexloGames;

/// <summary>A speaker in conversations.</summary>
public sealed partial class Character : DataAsset
{
    public string displayName = "";

    /// <summary>The portrait beside the text.</summary>
    public string spriteName = "";
    public Conversation? defaultConversation;

    public string Name => displayName;

    public void SetAvatar(string spriteName) => this.spriteName = spriteName;
}
