namespace PexloGames;

/// <summary>Whoever comes to the base finds his first dinosaur strong enough for what follows, and able to cast its spells.</summary>
public sealed class AutoLevelFirstDinoActivation : QuestActivation
{
    public int desiredDinoLevel = 7;

    protected override void ActivateImpl() => EnvironmentSceneChanger.NewSceneLoaded += OnNewScene;

    protected override void OnUnloaded()
    {
        EnvironmentSceneChanger.NewSceneLoaded -= OnNewScene;
        HabitatManager.OnInitialized -= LevelUp;
    }

    void OnNewScene(SceneReference scene)
    {
        if (!IsBaseInStory(scene)) return;

        EnvironmentSceneChanger.NewSceneLoaded -= OnNewScene;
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

        if (first.dinoBlueprint is { } record && record.Level < desiredDinoLevel) record.LevelUp(desiredDinoLevel - record.Level);
        foreach (var spell in first.battleEntity?.Spells ?? [])
            if (spell.Level < 1) spell.LevelUp();
    }

    /// <summary>He may have come on it.</summary>
    static Dino? FindFirstDino(HabitatManager habitats) =>
        habitats.builtHabitatsInScene is [{ Dinos: [var first, ..] }, ..] ? first : Game.CurrentOutOfHabitatDino.Alive();
}
