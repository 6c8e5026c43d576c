namespace PexloGames;

/// <summary>Presses the button beside it when the player uses a certain key.</summary>
public sealed class ButtonKey : Component
{
    /// <summary>The name of the action in the list of keys. Empty for none.</summary>
    public string key = "";

    /// <summary>
    /// Seconds after the button appears in which the key is ignored, so that nobody answers a new question while pressing the key for
    /// something else.
    /// </summary>
    public float after;

    /// <summary>If there is one, the first press only shows it for a moment, and the key counts while it shows.</summary>
    public SceneObject? warning;

    const float secondsToTakeOver = 0.25f, secondsToAppear = 0.5f, secondsOfWarning = 3;

    /// <summary>
    /// The press whose button has just disappeared. One with the same key that appears in its place takes it over, as the saddle does from the
    /// whistle.
    /// </summary>
    static readonly PerGame<(SceneObject? Place, string Key, Key By, double At)?> lost = new(() => null);

    /// <summary>The press whose button has not appeared yet.</summary>
    static readonly PerGame<(string Key, double At)?> early = new(() => null);

    Key? pressed;
    double quietSince, warnedAt;

    /// <summary>Presses the button again by a key that is still held from before it was hidden. False if there is none to wait for.</summary>
    public bool GoOn()
    {
        if (pressed is not null || !KeyBindings.Of(key).Any(Input.IsHeld)) return false;

        if (CanBePressed) Press(KeyBindings.Of(key).First(Input.IsHeld));
        return pressed is null;
    }

    /// <summary>Keeps a press for the next button with this key, if there is none yet.</summary>
    public static void Keep(string action)
    {
        if (!Objects.All<ButtonKey>().Any(button => button.key == action && button.CanBePressed)) early.Value = (action, Time.RealSinceStart);
    }

    protected override void OnEnabled() => quietSince = Time.RealSinceStart;

    protected override void Tick()
    {
        if (pressed is null)
        {
            if (Time.RealSinceStart - warnedAt > secondsOfWarning) warning.Alive()?.ActiveSelf = false;
            if (lost.Value is { } press && press.Key == key && press.Place == Place && CanBePressed)
            {
                lost.Value = null;
                if (Time.RealSinceStart - press.At < secondsToTakeOver)
                {
                    Press(press.By);
                    return;
                }
            }
            if (early.Value is { } kept && kept.Key == key && CanBePressed)
            {
                early.Value = null;
                if (Time.RealSinceStart - kept.At < secondsToAppear)
                {
                    Press(KeyBindings.Of(key)[0]);
                    return;
                }
            }
            foreach (var own in KeyBindings.Of(key))
                if (Input.WentDown(own) && CanBePressed)
                {
                    if (Time.RealSinceStart - quietSince < after) quietSince = Time.RealSinceStart;
                    else if (warning.Alive() is { ActiveSelf: false }) Warn();
                    else Press(own);
                    return;
                }
        }
        else if (!Input.IsHeld(pressed.Value))
        {
            Press(null);
            if (!CanBePressed) return;
            foreach (var listener in Object.GetAll<IPointerListener>().ToArray()) listener.OnClick();
        }
    }

    protected override void OnDisabled()
    {
        warning.Alive()?.ActiveSelf = false;
        foreach (var own in KeyBindings.Of(key))
            if (pressed == own || Input.WentDown(own)) lost.Value = (Place, key, own, Time.RealSinceStart);
        if (pressed is not null) Press(null);
    }

    SceneObject? Place => Object.Parent?.Parent;

    /// <summary>False while the player types text.</summary>
    bool CanBePressed => KeyBindings.IsHeardBy(Object) && !MainSceneUIManager.IsBelowPopup(Object)
        && Object.Get<Button>() is { Collider.TakesTouches: true } && !PlayerScreen.IsTyping;

    void Warn()
    {
        warnedAt = Time.RealSinceStart;
        warning.Alive()?.ActiveSelf = true;
    }

    void Press(Key? by)
    {
        pressed = by;
        if (Object.Get<Button>() is { } button) button.shown = by is null || !button.Enabled ? null : ButtonState.Pressed;
        Pointer.Press(Object, by is not null);
    }
}
