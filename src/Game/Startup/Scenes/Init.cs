namespace PexloGames;

/// <summary>Decides how a run begins: new players set up an account, others continue their game.</summary>
public sealed class Init : Component
{
    /// <summary>The save key of the player's name.</summary>
    public const string NameKey = "PlayerName";

    const string versionKey = "GameVersion";

    [FromCode] public SceneObject? scriptsDDOL;

    protected override void OnCreated() => Preferences.Plain.SetText("Platform", "Android");

    protected override void OnStarted() => Start(Begin());

    IEnumerator<Wait> Begin()
    {
        do yield return Wait.NextFrame;
        while (LoadingScreenController.Instance is null);

        LoadingScreenController.Instance.InitAsApplicationLoad();
        while (Preferences.News is not null) yield return Wait.NextFrame; // a player without a name may have lost his save, and has to be told first
        if (!Preferences.Protected.Has(versionKey)) Preferences.Protected.SetInt(versionKey, 1);
        scriptsDDOL = Objects.FirstWithTag(nameof(Tags.ScriptsDDOL));
        if (scriptsDDOL.Alive()?.Get<TransDDOL>() is not { } switcher) yield break;

        if (!PreferencesUtility.HasModeKey())
        {
            switcher.LoadStartScene();
            yield break;
        }
        if (Preferences.Protected.GetText(NameKey) == "") Preferences.Protected.SetText(NameKey, FixedPlayerNames.GetRandomName());
        Net.PlayerName = Preferences.Protected.GetText(NameKey);
        switcher.LoadMainScene();
    }
}
