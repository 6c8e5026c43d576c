namespace Engine;

/// <summary>
/// Something to press. While it is disabled it looks so and hears no clicks. The sprite beside it shows "x hover", "x pressed" and
/// "x disabled" where the look has them.
/// </summary>
[Unfinished("always looks the same")]
public sealed class Button : Component, IPointerListener
{
    public Calls? onClick;

    /// <summary>Other sprites for the states. The usual one is the sprite's own.</summary>
    public string? normalSprite, hoverSprite, pressedSprite, disabledSprite;

    /// <summary>Other colours for the states.</summary>
    public Colour? normalColor, hoverColor, pressedColor, disabledColor;

    Handlers? clicks;

    /// <summary>What content and code want to happen, in order.</summary>
    public Handlers Clicks
    {
        get
        {
            if (clicks is not null) return clicks;

            clicks = new Handlers();
            foreach (var call in onClick?.list ?? []) clicks.Add(call.Run);
            return clicks;
        }
    }

    /// <summary>The one whose click is being heard.</summary>
    public static Button? Clicked => clicked.Value.Alive();

    static readonly PerGame<Button?> clicked = new(() => null);

    /// <summary>Where it can be touched. Without one it is made.</summary>
    public WidgetCollider Collider => Object.Get<WidgetCollider>() ?? Object.Add<WidgetCollider>();

    /// <summary>As a tap by the player.</summary>
    public void Click() => Pointer.Click(Object);

    /// <summary>All states show this sprite.</summary>
    public void SetSprites(string name) => normalSprite = hoverSprite = pressedSprite = disabledSprite = name;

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
