namespace PexloGames;

/// <summary>The looks of people by name.</summary>
[Unfinished("holds none")]
public sealed class CharacterAppearanceSOdict : DataAsset;
