namespace PexloGames;

/// <summary>Presses the button beside it when the player uses a certain key.</summary>
public sealed class ButtonKey : Component
{
    /// <summary>The name of the action in the list of keys. Empty for none.</summary>
    public string key = "";

    /// <summary>If there is one, the first press only shows it for a moment, and the key counts while it shows.</summary>
    public SceneObject? warning;

    const float secondsOfWarning = 3;

    /// <summary>For the keys that answer questions, or he would answer one that he has not seen.</summary>
    readonly Deliberate answer = new(pause: 0.4, atMost: 2.5);

    Key? pressed;
    double warnedAt;

    /// <summary>True also for the second half of a double press, which does nothing.</summary>
    public bool Hears(string action) =>
        key == action && (CanBePressed || Object.Get<ButtonDisableForTimeWhenClicked>() is { IsResting: true });

    /// <summary>Presses the button again by a key that is still held from before it was hidden. False if there is none to wait for.</summary>
    public bool GoOn()
    {
        if (pressed is not null || !KeyBindings.Of(key).Any(Input.IsHeld)) return false;

        if (CanBePressed) Press(KeyBindings.Of(key).First(Input.IsHeld));
        return pressed is null;
    }

    protected override void OnEnabled() => answer.Begin();

    protected override void Tick()
    {
        if (pressed is { } held)
        {
            if (Input.IsHeld(held)) return;

            Press(null);
            if (CanBePressed)
                foreach (var listener in Object.GetAll<IPointerListener>().ToArray()) listener.OnClick();
            else Presses.Keep(key);
            return;
        }
        if (Time.RealSinceStart - warnedAt > secondsOfWarning) warning.Alive()?.ActiveSelf = false;
        if (Presses.Has(key) && CanBePressed && Presses.Take(key)) Press(KeyBindings.Of(key)[0]);
        foreach (var own in KeyBindings.Of(key))
            if (pressed is null && Input.WentDown(own) && CanBePressed)
            {
                if (key is "Continue" or "Agree" && !answer.Takes()) return;
                if (warning.Alive() is { ActiveSelf: false }) Warn();
                else Press(own);
            }
    }

    /// <summary>A press that has not done anything yet waits for the next button with this key, as the saddle takes it over from the whistle.</summary>
    protected override void OnDisabled()
    {
        warning.Alive()?.ActiveSelf = false;
        if (pressed is not null || KeyBindings.Of(key).Any(Input.WentDown)) Presses.Keep(key);
        if (pressed is not null) Press(null);
    }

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
