namespace PexloGames;

/// <summary>The group of the whistle button.</summary>
[SceneKit]
public sealed class WhistleUIParent : UIParent;
