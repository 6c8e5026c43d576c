namespace PexloGames;

/// <summary>The view for each name.</summary>
public sealed class UIViewLookup : SerializableDictionary<ViewNames, UIView>;
