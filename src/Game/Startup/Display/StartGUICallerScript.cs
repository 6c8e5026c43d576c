/*
 * Takes a new player from entering a name to the main scene. OnStarted reads the saved name: if
 * there is one, StartLoading runs at once, otherwise the account setup is shown. The accept button
 * then takes over the typed text, checks and saves it, stores age and look, and ends in
 * StartLoading too. playerNameTempTerm carries the name through these steps, so it must be final
 * before StartLoading hands it to Net.
 */
namespace PexloGames;

/// <summary>The pages on which a new player enters a name and chooses a look. They are skipped if he has a name.</summary>
public sealed class StartGUICallerScript : Component
{
    const string ERROR_NO_NAME_SET = "You must set your name!";

    public TextInput nameInput = null!;
    public ToggleEffectEventEmitter alertIconEvents = null!;
    public Label validationErrorLabel = null!;
    public Button acceptButton = null!;

    /// <summary>On if the player is 13 or older.</summary>
    public Toggle over13Toggle = null!;
    public CharacterAppearanceUI characterAppearanceUI = null!;
    public string startSceneMusicName = "";

    string playerNameTempTerm = "Custom Name";
    /// <summary>
    /// Stays false when a saved name is used, so InitAsZoneLoad runs only after a name was accepted
    /// on these pages.
    /// </summary>
    bool wasNameSetThisSession;

    /// <summary>The text in the field; while nothing is entered, that is the hint.</summary>
    string ShownName => nameInput.ShownText;

    [ByName]
    public void OnAcceptButtonPressed()
    {
        UpdateCustomName();
        if (TrySetPlayerName(out string error)) OnCharacterCreateConfirm();
        else ShowError(error);
    }

    /// <summary>
    /// Checks the text in the field but saves playerNameTempTerm, so UpdateCustomName has to run
    /// first. An empty error means success; on failure nothing is saved.
    /// </summary>
    public bool TrySetPlayerName(out string error)
    {
        error = ErrorOf(ShownName);
        if (error != "")
        {
            Debug.LogFormat("Username Failed validation : '{0}'", error);
            return false;
        }
        wasNameSetThisSession = true;
        playerNameTempTerm = Net.ShownName(playerNameTempTerm);
        Preferences.Protected.SetText(Init.NameKey, playerNameTempTerm);
        return true;
    }

    public void UpdateCustomName()
    {
        // The hint is no name: while it shows, the earlier value is kept.
        if (ShownName != nameInput.hint) playerNameTempTerm = ShownName;
    }

    public void OnCharacterCreateConfirm()
    {
        PlayerAge.IsOver13 = over13Toggle.Value;
        NetCharacterAppearanceManager.SaveLocalCharacterAppearance(characterAppearanceUI.target.CurrentCharacterAppearanceData);
        StartLoading();
    }

    public void StartLoading()
    {
        Net.PlayerName = playerNameTempTerm;
        if (wasNameSetThisSession) LoadingScreenController.Instance?.InitAsZoneLoad();
        TransDDOL.Instance?.LoadMainScene();
    }

    protected override void OnCreated()
    {
        nameInput.Changed.Set(OnNameChanged);
        acceptButton.Clicks.Set(OnAcceptButtonPressed);
    }

    protected override void OnStarted()
    {
        // Replaces the initial text of the field before anything reads it; an empty result leads
        // to the name pages.
        playerNameTempTerm = Preferences.Protected.GetText(Init.NameKey);
        if (playerNameTempTerm == "") LoadingScreenController.Instance?.DoApplicationToAccountSetupTransition();
        else StartLoading();

        GenericAssetLoader.Instance?.LoadAssetAsync<AudioClip>("assets/music/" + startSceneMusicName.ToLowerInvariant(), startSceneMusicName, clip =>
        {
            if (clip is not null) MusicController.Instance?.PlayClip(clip);
        });
    }

    /// <summary>
    /// The hint is tested first, so an untouched field gets its own message and NameRules never
    /// sees it.
    /// </summary>
    string ErrorOf(string name) =>
        name == nameInput.hint ? ERROR_NO_NAME_SET : NameRules.ErrorOf(name) is { Length: > 0 } error ? $"{error} Name: {name}" : "";

    void OnNameChanged()
    {
        UpdateCustomName();
        alertIconEvents.OnClickSetOff();
    }

    void ShowError(string error)
    {
        // Keeps what stands before the first exclamation mark: "Too short! Name: Al" becomes "Too
        // short!".
        validationErrorLabel.text = Terms.Say(error.Split('!')[0] + "!"); // the name itself stands right above
        validationErrorLabel.Object.Get<ToggleEffectTextWriter>()?.CacheText();
        alertIconEvents.OnClickSetOn();
        nameInput.IsSelected = true;
    }
}
