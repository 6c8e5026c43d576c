namespace PexloGames;

/// <summary>The menu page on which players change their look and their name.</summary>
public sealed class CharacterCustomizationView : MenuView
{
    public TextInput nameInput = null!;
    public ToggleEffectEventEmitter alertIconEvents = null!;
    public Label validationErrorLabel = null!;
    public CharacterAppearanceUI characterAppearanceUI = null!;
    public Button acceptButton = null!;
    public MainViewCharacterInfoDisplay? characterInfoDisplay;

    string playerName = "";
    NetCharacterAppearance? netCharacterAppearance;

    public override void Show()
    {
        playerName = Preferences.Protected.GetText(Init.NameKey);
        netCharacterAppearance = Game.LocalRider?.Look;
        base.Show();
        if (characterAppearanceUI.initialized) CharacterAppearanceUI_OnInitialized();
        else Hear(characterAppearanceUI.OnInitialized, CharacterAppearanceUI_OnInitialized);
    }

    /// <summary>However he leaves: what he chose or paid for among the companions is stored already.</summary>
    public override void Hide(IReadOnlyList<UIParent>? parentsToIgnore)
    {
        alertIconEvents.CloseImmediate(); // while it is still seen, because effects that are not seen hear nothing
        base.Hide(parentsToIgnore);
        var chosen = CompanionManager.SelectedCompanionPrefab.Alive();
        if (Game.LocalRider?.battleEntity.Alive() is { } own && own.Companions.Present?.nickname != chosen?.nickname) own.SpawnCompanion(chosen, null);
    }

    protected override void OnStarted()
    {
        acceptButton.Clicks.Add(AcceptButton_OnClicked);
        nameInput.Submitted.Add(() => TakeName());
        nameInput.Changed.Add(alertIconEvents.OnClickSetOff); // it spoke of the name before
    }

    /// <summary>Shows the player's current look.</summary>
    void CharacterAppearanceUI_OnInitialized()
    {
        Unhear(characterAppearanceUI.OnInitialized, CharacterAppearanceUI_OnInitialized);
        characterAppearanceUI.ShowFirstTab();
        if (netCharacterAppearance.Alive() is { } worn) characterAppearanceUI.SetTargetCharacter(worn.CurrentCharacterAppearanceData);
        nameInput.Value = playerName;
    }

    void AcceptButton_OnClicked()
    {
        if (!TakeName()) return;

        WearNewLook(characterAppearanceUI.target.CurrentCharacterAppearanceData);
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
    }

    /// <summary>Keeps the name that he has written. If it is none, he reads why and goes on writing.</summary>
    bool TakeName()
    {
        playerName = nameInput.Value;
        if (!TrySetPlayerName(out string error))
        {
            validationErrorLabel.text = Terms.Say(error);
            validationErrorLabel.Object.Get<ToggleEffectTextWriter>()?.CacheText();
            alertIconEvents.OnClickSetOn();
            nameInput.IsSelected = true;
            return false;
        }
        alertIconEvents.OnClickSetOff();
        nameInput.IsSelected = false;
        Net.PlayerName = playerName;
        characterInfoDisplay.Alive()?.RefreshDisplay();
        return true;
    }

    void WearNewLook(CharacterAppearanceData look)
    {
        NetCharacterAppearanceManager.SaveLocalCharacterAppearance(look);
        if (netCharacterAppearance.Alive() is not { } rider) return;

        rider.ChangeCharacterAppearance(look);
        rider.SendAppearanceData(To.Others);
    }

    bool TrySetPlayerName(out string error)
    {
        error = NameRules.ErrorOf(playerName);
        if (error == "") Preferences.Protected.SetText(Init.NameKey, playerName = Net.ShownName(playerName));
        else Debug.LogFormat("Username Failed validation : '{0}'", error);
        return error == "";
    }
}
