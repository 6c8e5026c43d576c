namespace PexloGames;

/// <summary>A key of the keyboard that presses the button beside it, as a finger would.</summary>
public sealed class ButtonKey : Component
{
    /// <summary>A letter, a digit, or another key by its name. Empty is none.</summary>
    public string key = "";

    Key? wanted;
    bool isDown;

    protected override void OnCreated()
    {
        if (Enum.TryParse<Key>(key is [>= '0' and <= '9'] ? "Digit" + key : key, out var known)) wanted = known;
    }

    protected override void Tick()
    {
        if (wanted is not { } own) return;

        if (!isDown && Input.WentDown(own) && CanBePressed) Press(true);
        else if (isDown && !Input.IsHeld(own))
        {
            Press(false);
            if (!CanBePressed) return;
            foreach (var listener in Object.GetAll<IPointerListener>().ToArray()) listener.OnClick();
        }
    }

    protected override void OnDisabled()
    {
        if (isDown) Press(false);
    }

    /// <summary>Nobody writes a text meanwhile.</summary>
    bool CanBePressed => Object.Get<Button>() is { Enabled: true, Collider.TakesTouches: true } && Pointer.Selected?.Get<TextInput>() is null;

    void Press(bool down)
    {
        isDown = down;
        if (Object.Get<Button>() is { } button) button.shown = down ? ButtonState.Pressed : null;
        Pointer.Press(Object, down);
    }
}
