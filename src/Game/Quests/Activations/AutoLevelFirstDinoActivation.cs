namespace PexloGames;

/// <summary>Raises the player's first dinosaur to the level that the story needs, and teaches it its spells. Happens once, when he enters the base.</summary>
public sealed class AutoLevelFirstDinoActivation : QuestActivation
{
    const string givenKey = "FirstDinoLevelled_";

    public int desiredDinoLevel = 7;

    string GivenKey => givenKey + desiredDinoLevel;

    protected override void ActivateImpl()
    {
        if (!Preferences.Protected.GetBool(GivenKey)) Hear(StoryPlay.AreaEntered, OnNewScene);
    }

    void OnNewScene(SceneReference scene)
    {
        if (scene != EnvironmentSceneChanger.instance?.BaseScene) return;

        Unhear(StoryPlay.AreaEntered, OnNewScene);
        if (HabitatManager.Instance.Alive() is { Initialized: true } habitats && FindFirstDino(habitats) is not null) LevelUp();
        else Hear(HabitatManager.OnInitialized, LevelUp);
    }

    void LevelUp()
    {
        Debug.Log("Performing auto level stuff");
        Unhear(HabitatManager.OnInitialized, LevelUp);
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

    /// <summary>The dinosaur without a body is still on its way into the habitat, and is raised later.</summary>
    static PlayerDino? FindFirstDino(HabitatManager habitats) => habitats.GetAllInhabitants() is [{ CurrentBattleEntity: not null } first, ..] ? first : null;
}
