namespace PexloGames;

/// <summary>Whoever comes to the base finds his first dinosaur strong enough for what follows, and able to cast its spells. He gets this once.</summary>
public sealed class AutoLevelFirstDinoActivation : QuestActivation
{
    const string GIVEN_KEY = "FirstDinoLevelled_";

    public int desiredDinoLevel = 7;

    string GivenKey => GIVEN_KEY + desiredDinoLevel;

    protected override void ActivateImpl()
    {
        if (!Preferences.Protected.GetBool(GivenKey)) StoryPlay.AreaEntered += OnNewScene;
    }

    protected override void OnUnloaded()
    {
        StoryPlay.AreaEntered -= OnNewScene;
        HabitatManager.OnInitialized -= LevelUp;
    }

    void OnNewScene(SceneReference scene)
    {
        if (scene != EnvironmentSceneChanger.instance?.BaseScene) return;

        StoryPlay.AreaEntered -= OnNewScene;
        if (HabitatManager.Instance.Alive() is { Initialized: true } habitats && FindFirstDino(habitats) is not null) LevelUp();
        else HabitatManager.OnInitialized += LevelUp;
    }

    void LevelUp()
    {
        Debug.Log("Performing auto level stuff");
        HabitatManager.OnInitialized -= LevelUp;
        if (HabitatManager.Instance.Alive() is not { } habitats)
        {
            Debug.LogError("HabitatManager instance is still null after being initialized!");
            return;
        }
        if (FindFirstDino(habitats) is not { } first) return;

        if (first.Level < desiredDinoLevel) first.LevelUp(desiredDinoLevel - first.Level);
        foreach (var spell in first.CurrentBattleEntity!.Spells)
            if (spell.Level < 1) spell.LevelUp();
        Preferences.Protected.SetBool(GivenKey, true);
    }

    /// <summary>He may have come on it, or it may still be on its way into the habitat.</summary>
    static PlayerDino? FindFirstDino(HabitatManager habitats) => habitats.GetAllInhabitants() is [{ CurrentBattleEntity: not null } first, ..] ? first : null;
}
