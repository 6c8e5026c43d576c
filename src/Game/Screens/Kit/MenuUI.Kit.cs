namespace PexloGames;

public partial class MenuUI
{
    /// <summary>Keeps the interface clear of cut-outs. Its button calls <see cref="SwitchViewportAdjustment"/>.</summary>
    public CustomToggle? letterBoxToggle;

    [ByName]
    public void SwitchViewportAdjustment()
    {
        MenuSwitches.SwitchLetterbox();
        if (MenuSwitches.Letterbox is { } letterbox) letterBoxToggle.Alive()?.SetToggle(letterbox.AreAnchorsAdjusted);
    }
}
