namespace PexloGames;

/// <summary>Knows which companion the player has chosen, and brings it out.</summary>
[Unfinished("nobody comes out")]
public sealed class CompanionManager
{
    public const string RESOURCE_PATH = "Companions";

    const string selectedKey = "Selected_Companion";

    public static Companion? SelectedCompanionPrefab => GetSelectedCompanionPrefab();

    /// <summary>The template's own component, not a living one.</summary>
    public static Companion? GetSelectedCompanionPrefab() => LoadCompanionPrefab(Preferences.Plain.GetText(selectedKey));

    public static Companion? LoadCompanionPrefab(string? nickName) =>
        string.IsNullOrWhiteSpace(nickName) ? null
        : Assets.Templates(RESOURCE_PATH).Select(template => template.Get<Companion>()).FirstOrDefault(companion => companion?.nickname == nickName);

    /// <summary>With null the player goes alone.</summary>
    public static void SetSelectedCompanion(Companion? companion) => Preferences.Plain.SetText(selectedKey, companion?.nickname ?? "");
}
