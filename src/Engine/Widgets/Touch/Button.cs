namespace Engine;

public enum ButtonState { Normal, Hover, Pressed, Disabled }

/// <summary>
/// Something to press. While it is disabled it looks so and hears no clicks. The sprite beside it shows "x hover", "x pressed" and
/// "x disabled" where the look has them; without a look for it, the button rises a little under the pointer.
/// </summary>
public sealed class Button : Component, IPointerListener
{
    static readonly PerGame<Button?> clicked = new(() => null);

    public Calls? onClick;

    /// <summary>Other sprites for the states. The usual one is the sprite's own.</summary>
    public string? normalSprite, hoverSprite, pressedSprite, disabledSprite;

    /// <summary>Other colours for the states.</summary>
    public Colour? normalColor, hoverColor, pressedColor, disabledColor;

    /// <summary>For pictures: shown whatever the player does.</summary>
    public ButtonState? shown;

    Handlers? clicks;

    /// <summary>The one whose click is being heard.</summary>
    public static Button? Clicked => clicked.Value.Alive();

    /// <summary>What content and code want to happen, in order.</summary>
    public Handlers Clicks => clicks ??= Handlers.From(onClick);

    /// <summary>Where it can be touched.</summary>
    public WidgetCollider Collider => Object.Get<WidgetCollider>() ?? Object.Add<WidgetCollider>();

    /// <summary>As a tap by the player.</summary>
    public void Click() => Pointer.Click(Object);

    /// <summary>All states show this sprite.</summary>
    public void SetSprites(string name) => normalSprite = hoverSprite = pressedSprite = disabledSprite = name;

    /// <summary>By how much it and all that lies on it goes up, in units.</summary>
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
        Clicks.Run();
        clicked.Value = before;
    }

    protected internal override void OnCreated() => _ = Collider;
}
