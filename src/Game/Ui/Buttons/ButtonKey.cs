namespace PexloGames;

/// <summary>A key of the keyboard, or one of several, that presses the button beside it, as a finger would.</summary>
public sealed class ButtonKey : Component
{
    /// <summary>What the button does, as the list of keys calls it. Empty is none.</summary>
    public string key = "";

    /// <summary>Seconds without a press: who still hammers the key for something else does not answer a question that he has not seen.</summary>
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

    /// <summary>Not while the player writes a text.</summary>
    bool CanBePressed => Object.Get<Button>() is { Collider.TakesTouches: true } && Pointer.Selected?.Get<TextInput>() is null;

    void Press(Key? by)
    {
        pressed = by;
        if (Object.Get<Button>() is { } button) button.shown = by is null || !button.Enabled ? null : ButtonState.Pressed;
        Pointer.Press(Object, by is not null);
    }
}
