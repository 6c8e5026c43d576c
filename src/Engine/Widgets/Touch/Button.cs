namespace Engine;

public enum ButtonState { Normal, Hover, Pressed, Disabled }

/// <summary>
/// A button. While it is disabled, it is drawn differently and ignores clicks. The sprite beside it uses the variants "x hover", "x
/// pressed" and "x disabled" if they exist. Without a variant for hover, the button moves up a little.
/// </summary>
public sealed class Button : Component, IPointerListener
{
    static readonly PerGame<Button?> clicked = new(() => null);

    public Calls? onClick;

    /// <summary>Sprites for other states than the normal one.</summary>
    public string? normalSprite, hoverSprite, pressedSprite, disabledSprite;

    /// <summary>Colours for the states.</summary>
    public Colour? normalColor, hoverColor, pressedColor, disabledColor;

    /// <summary>Shows a fixed state, for pictures.</summary>
    public ButtonState? shown;

    Handlers? clicks;

    /// <summary>Raised before the actions of every click, also if code has replaced them all.</summary>
    public Signal Heard { get; } = new();

    /// <summary>The actions of content and code, in order.</summary>
    public Handlers Clicks => clicks ??= Handlers.From(onClick);

    /// <summary>The area that can be touched.</summary>
    public WidgetCollider Collider => Object.Get<WidgetCollider>() ?? Object.Add<WidgetCollider>();

    /// <summary>Acts like a tap by the player.</summary>
    public void Click() => Pointer.Click(Object);

    /// <summary>Uses one sprite for all states.</summary>
    public void SetSprites(string name) => normalSprite = hoverSprite = pressedSprite = disabledSprite = name;

    /// <summary>The distance in units by which it and everything on it moves up.</summary>
    internal float RisesBy => Look is (ButtonState.Hover, var named, null) && Object.Get<Sprite>()?.HasLookFor(ButtonState.Hover, named) != true ? 2 : 0;

    internal (ButtonState State, string? Sprite, Colour? Tint) Look => State switch
    {
        ButtonState.Disabled => (ButtonState.Disabled, disabledSprite ?? normalSprite, disabledColor ?? normalColor),
        ButtonState.Pressed => (ButtonState.Pressed, pressedSprite ?? normalSprite, pressedColor ?? normalColor),
        ButtonState.Hover => (ButtonState.Hover, hoverSprite ?? normalSprite, hoverColor ?? normalColor),
        _ => (ButtonState.Normal, normalSprite, normalColor),
    };

    ButtonState State => shown is { } always ? always
        : !Enabled ? ButtonState.Disabled
        : Pointer.IsPressed(Object) ? ButtonState.Pressed
        : Pointer.Hovered == Object ? ButtonState.Hover
        : ButtonState.Normal;

    void IPointerListener.OnClick()
    {
        if (!Enabled) return;

        var before = clicked.Value;
        clicked.Value = this;
        Heard.Raise();
        Clicks.Run();
        clicked.Value = before;
    }

    protected internal override void OnCreated() => _ = Collider;
}
