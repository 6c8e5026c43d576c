namespace PexloGames;

/// <summary>Marks the story page as new after a new rank, until the player opens it.</summary>
public sealed class NewQuestsIcon : Component
{
    public const string NEW_QUESTS_PREF = "ShowNewQuestsIcon";

    OversightModel? oversightModel;

    public void Show(object? sender, IntIdEventArgs args) => Set(true);

    [ByName] public void Hide() => Set(false);

    protected override void OnStarted()
    {
        oversightModel = OversightModel.Instance;
        oversightModel.Alive()?.PlayerXpBank.PlayerLevelChanged += Show;
        MainSceneUIManager.Instance?.OnViewChanged += OnViewChanged;
        Set(Preferences.Plain.GetBool(NEW_QUESTS_PREF, true));
    }

    protected override void OnDestroyed()
    {
        oversightModel.Alive()?.PlayerXpBank.PlayerLevelChanged -= Show;
        MainSceneUIManager.Instance?.OnViewChanged -= OnViewChanged;
    }

    void OnViewChanged(ViewNames? old, ViewNames? now)
    {
        if (now == ViewNames.Story) Hide();
    }

    void Set(bool isNew)
    {
        Object.ActiveSelf = isNew;
        Preferences.Plain.SetBool(NEW_QUESTS_PREF, isNew);
    }
}
