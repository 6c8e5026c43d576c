namespace PexloGames;

/// <summary>A button of the menu's navigation. It is highlighted while its page is open.</summary>
public sealed class LeftNavButton : Component
{
    public ViewNames viewToShow;

    /// <summary>True if it is disabled in matches.</summary>
    public bool disableOnPVP;

    public Label label = null!;
    public Sprite[] sprites = [];

    /// <summary>Shown only while the button is highlighted.</summary>
    public SceneObject[] showOnHighlight = [];

    /// <summary>The colours of its sprites and its label.</summary>
    public Colour originColor = Colour.White, highlightColor = Colour.White, disabledColor = new(0.5f, 0.5f, 0.5f);

    public bool isToggled;

    public bool IsDisabled => disableOnPVP && !NetworkRoomInfo.IsStoryRoom;

    public void SetToggle(bool on)
    {
        ProcessToggle(on && !IsDisabled);
        if (IsDisabled) Paint(disabledColor);
    }

    [ByName] public void Toggle() => SetToggle(!isToggled);

    [ByName]
    public void HandleOnClick()
    {
        if (IsDisabled) Tell.NotInMatch();
        else MainSceneUIManager.Instance?.ChangeView(viewToShow);
        SetToggle(!IsDisabled);
    }

    protected override void OnCreated()
    {
        Object.Get<Button>()?.Clicks.Add(HandleOnClick);
        SetToggle(isToggled);
    }

    void ProcessToggle(bool on)
    {
        isToggled = on;
        foreach (var mark in showOnHighlight) mark.ActiveSelf = on;
        Paint(on ? highlightColor : originColor);
    }

    void Paint(Colour colour)
    {
        foreach (var sprite in sprites) sprite.Colour = colour;
        label.Colour = colour;
    }
}
