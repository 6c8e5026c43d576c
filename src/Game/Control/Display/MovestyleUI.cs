/*
 * Keeps the current movement style and draws it on the button. A click runs Toggle and
 * SetMovestyle, which stores the style and raises OnButtonPressed for the icon and for whoever
 * passes it on to the pawn. A style announced by the pawn comes in through OnMovementStyleChanged,
 * which stores and draws it without raising that signal, so the two can't call each other in a
 * circle. Initialise has to be called before the button follows a pawn and its rider.
 */
namespace PexloGames;

/// <summary>The button for running and sneaking. Hidden while the player is mounted.</summary>
public sealed class MovestyleUI : Component
{
    public Button button = null!;
    public Sprite moveStyleIcon = null!;
    public string runningSprite = "", sneakingSprite = "";
    public Colour runningSpriteColour = Colour.White, sneakingSpriteColour = Colour.White;
    public PulseSpriteColour pulseSpriteColour = null!;

    /// <summary>Raised when the player has chosen a style.</summary>
    public Signal<MovementStyle> OnButtonPressed { get; } = new();

    /// <summary>
    /// Until OnCreated has run, UpdateStyleIcon does nothing. A style that arrives earlier is kept
    /// in currentMovestyle and drawn then.
    /// </summary>
    bool isCreated;
    Func<bool>? isPromptNeeded;

    public MovementStyle currentMovestyle { get; private set; } = MovementStyle.RUNNING;

    public static Dino? currentMountedDino => Game.CurrentMountedDino.Alive();

    public void Initialise(JoyPawn joyPawn, Rider rider)
    {
        Hear(joyPawn.OnMovementStyleChanged, OnMovementStyleChanged);
        Hear(rider.OnMountedDinoChanged, EnableDisableAsNeeded);
    }

    /// <summary>Pulses the button until it is pressed or not needed any more.</summary>
    public void StartSneakPrompt(Func<bool> isNeeded)
    {
        // A second call while the prompt runs only replaces the condition, so the click handler is
        // added once.
        if (isPromptNeeded is null) button.Clicks.Add(StopSneakPulse);
        isPromptNeeded = isNeeded;
        pulseSpriteColour.StartPulse();
    }

    public void StopSneakPulse()
    {
        isPromptNeeded = null;
        button.Clicks.Remove(StopSneakPulse);
        pulseSpriteColour.StopPulseAndRestoreColour();
        // Comes after the pulse has put its colour back, so that the icon ends with the colour of
        // the current style, which the same click may have changed.
        UpdateStyleIcon(currentMovestyle);
    }

    public void SetMovestyle(MovementStyle style)
    {
        currentMovestyle = style;
        OnButtonPressed.Raise(style);
    }

    protected override void OnCreated()
    {
        isCreated = true;
        button.Clicks.Add(Toggle);
        Hear(OnButtonPressed, UpdateStyleIcon);
        UpdateStyleIcon(currentMovestyle);
    }

    protected override void OnEnabled() => EnableDisableAsNeeded();

    protected override void Tick()
    {
        if (isPromptNeeded is null) return;

        if (isPromptNeeded()) pulseSpriteColour.StartPulse(); // a page, a film or a ride has stopped it
        else StopSneakPulse();
    }

    void Toggle()
    {
        if (currentMountedDino is null) SetMovestyle(currentMovestyle == MovementStyle.RUNNING ? MovementStyle.SNEAKING : MovementStyle.RUNNING);
    }

    /// <summary>Who gets off while a film begins sees it when the film is over.</summary>
    void EnableDisableAsNeeded()
    {
        // A null tween doesn't match the pattern, so an object without a UITween shows the button
        // whenever nobody is mounted.
        button.Object.ActiveSelf = currentMountedDino is null && Object.Get<UITween>() is not { isToBeEnabled: false };
        if (button.Object.ActiveSelf) UpdateStyleIcon(currentMovestyle);
    }

    void OnMovementStyleChanged(MovementStyle style)
    {
        currentMovestyle = style;
        UpdateStyleIcon(style);
    }

    void UpdateStyleIcon(MovementStyle selectedStyle)
    {
        if (!isCreated) return;
        (moveStyleIcon.sprite, moveStyleIcon.Colour) = selectedStyle switch
        {
            MovementStyle.RUNNING => (runningSprite, runningSpriteColour),
            MovementStyle.SNEAKING => (sneakingSprite, sneakingSpriteColour),
            _ => throw new ArgumentOutOfRangeException(nameof(selectedStyle), selectedStyle, null),
        };
    }
}
