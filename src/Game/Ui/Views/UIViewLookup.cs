namespace PexloGames;

/// <summary>Which view stands behind each name.</summary>
public sealed class UIViewLookup : SerializableDictionary<ViewNames, UIView>;
