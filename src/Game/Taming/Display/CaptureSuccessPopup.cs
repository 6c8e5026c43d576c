namespace PexloGames;

/// <summary>Shows the captured dinosaur and asks where it should go.</summary>
public sealed class CaptureSuccessPopup : PopupWindow
{
    const string inHabitat = "In a habitat it's at home for good.", inPen = "From the pen it runs away after {MINUTES} minutes.";
    const string noRoom = "Your pen is full, and no habitat has room for it: you can only sell it.";

    public ModelTurntable turntable = null!;
    public Button sellButton = null!, sendToPenButton = null!, sendToHabitatButton = null!;
    public Label whoLabel = null!, whereLabel = null!;
    public AudioClip? caughtSound;

    bool isNews;

    Dino? dino { get => field.Alive(); set; }

    public void SetDino(Dino dino)
    {
        var blueprint = dino.dinoBlueprint!;
        this.dino = dino;
        whoLabel.text = $"{Terms.Say(dino.characterData.Name)} {Terms.Say("LVL {LEVEL}", ("LEVEL", blueprint.Level))}";
        isNews = true;
    }

    public void SetSellButtonActive(bool state, Action action) => SetActive(sellButton, state, action);
    public void SetPenButtonActive(bool state, Action action) => SetActive(sendToPenButton, state, action);
    public void SetHabitatButtonActive(bool state, Action action) => SetActive(sendToHabitatButton, state, action);

    /// <summary>Tells the player why buttons are disabled, and what he can do about it.</summary>
    public void SayWhere(HabitatClass home, bool hasHome, bool isSpaceInPen) => DynamicLocalizedUILabel.On(whereLabel).SetText(
        !hasHome && !isSpaceInPen ? Terms.Say(noRoom)
        : $"{(hasHome ? Terms.Say(inHabitat) : HabitatManager.Instance.WayToRoom(home))} {Terms.Say(inPen, ("MINUTES", PenManager.minutesToEscape))}");

    /// <summary>The capture sound plays only once. The popup also returns when the player decides not to sell.</summary>
    protected override void PlayPopUpOpenSound()
    {
        if (isNews && caughtSound is not null) SoundManager.Instance?.PlayOnce(caughtSound, 1);
        else base.PlayPopUpOpenSound();
        isNews = false;
    }

    /// <summary>Also after a question that hid the popup.</summary>
    protected override void ShowChildren(IReadOnlyList<SceneObject>? ignoreTransforms)
    {
        base.ShowChildren(ignoreTransforms);
        if (dino is not { dinoBlueprint: { } blueprint } shown) return;

        var model = DinoSpawner.SpawnUIDisplayDino(blueprint, showSaddle: blueprint.IsSaddled, disableAudioSource: true);
        turntable.SetAsModel(model.Object, shown.characterData.displayModelScale);
        turntable.ResetTurntable();
    }

    protected override void HideChildren()
    {
        base.HideChildren();
        turntable.ClearWhenHidden();
    }

    /// <summary>A disabled button does nothing; an enabled one runs its action once.</summary>
    static void SetActive(Button button, bool state, Action action)
    {
        button.ToggleClickability(state);
        foreach (var effect in button.Object.GetAllBelow<IconEffectGrayscale>(alsoInactive: true)) effect.SetActive(!state, isImmediate: true);
        button.Clicks.Clear();
        if (state) button.Clicks.AddOnce(action);
    }
}
