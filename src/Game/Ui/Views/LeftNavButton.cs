namespace PexloGames;

/// <summary>Leads to one menu, and is marked while that menu is open.</summary>
public sealed class LeftNavButton : Component
{
    public ViewNames viewToShow;

    /// <summary>It leads nowhere outside story rooms.</summary>
    public bool disableOnPVP;

    public Label label = null!;
    public Sprite[] sprites = [];

    /// <summary>There only while it is marked.</summary>
    public SceneObject[] showOnHighlight = [];

    /// <summary>The tint of its sprites and its label.</summary>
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
        if (!IsDisabled) MainSceneUIManager.Instance?.ChangeView(viewToShow);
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
