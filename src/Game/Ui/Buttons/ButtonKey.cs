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

    Key? pressed;
    double quietSince;

    protected override void OnEnabled() => quietSince = Time.RealSinceStart;

    protected override void Tick()
    {
        if (pressed is null)
        {
            foreach (var own in KeyBindings.Of(key))
                if (Input.WentDown(own) && CanBePressed)
                {
                    if (Time.RealSinceStart - quietSince < after) quietSince = Time.RealSinceStart;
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
        if (pressed is not null) Press(null);
    }

    /// <summary>False while the player types text.</summary>
    bool CanBePressed => KeyBindings.IsHeardBy(Object) && Object.Get<Button>() is { Collider.TakesTouches: true } && Pointer.Selected?.Get<TextInput>() is null;

    void Press(Key? by)
    {
        pressed = by;
        if (Object.Get<Button>() is { } button) button.shown = by is null || !button.Enabled ? null : ButtonState.Pressed;
        Pointer.Press(Object, by is not null);
    }
}
