namespace PexloGames;

/// <summary>The group of the whistle button.</summary>
public sealed class WhistleUIParent : UIParent;
