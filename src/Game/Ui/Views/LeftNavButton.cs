namespace PexloGames;

/// <summary>A button of the menu's navigation. It is highlighted while its page is open.</summary>
public sealed class LeftNavButton : Component
{
    public ViewNames viewToShow;

    public Label label = null!;
    public Sprite[] sprites = [];

    /// <summary>Shown only while the button is highlighted.</summary>
    public SceneObject[] showOnHighlight = [];

    /// <summary>The colours of its sprites and its label.</summary>
    public Colour originColor = Colour.White, highlightColor = Colour.White, disabledColor = new(0.5f, 0.5f, 0.5f);

    public bool isToggled;

    /// <summary>True if its page does not open in matches.</summary>
    public bool disableOnPVP => MainSceneUIManager.Instance?.GetView(viewToShow)?.needs.HasFlag(Needs.Story) == true;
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
        MainSceneUIManager.Instance?.ChangeView(viewToShow);
        SetToggle(PlayerScreen.IsShowingView(viewToShow));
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
