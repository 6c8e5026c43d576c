namespace Engine;

/// <summary>What the game's words are called in the present language.</summary>
public static class Terms
{
    /// <summary>Of exactly this text.</summary>
    public static bool Exists(string term) => Languages.Words.ContainsKey(term);

    /// <summary>With its parameters still to be filled in; null if there is none.</summary>
    public static string? Translation(string term) => Languages.Words.GetValueOrDefault(term);
}
