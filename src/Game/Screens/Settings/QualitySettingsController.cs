/*
 * Builds a row of toggles from Quality.Names each time the component is enabled, and passes the
 * level of a toggle that comes on to GraphicsManager.
 */
namespace PexloGames;

/// <summary>One switch for each level of graphics quality.</summary>
public sealed class QualitySettingsController : Component
{
    public Template togglePrefab = null!;
    public Grid toggleGrid = null!;

    Toggle[] toggles = [];

    public void SetQualityLevel(bool isOn, int targetLevel)
    {
        // The toggle that goes off reports here too, and must not set its own level.
        if (isOn) GraphicsManager.ChangeQualityLevel(targetLevel);
    }

    protected override void OnEnabled()
    {
        // Runs backwards so that a removed child does not shift those still to visit.
        for (int i = toggleGrid.Object.Children.Count - 1; i >= 0; i--) Objects.Destroy(toggleGrid.Object.Children[i]);
        toggles = [.. Quality.Names.Select(MakeToggle)];
        toggleGrid.Reposition();
        // Positions match levels: toggles[2] stands for level 2.
        toggles[Quality.Level].Value = true;
    }

    Toggle MakeToggle(string name, int level)
    {
        var copy = Interface.AddChild(toggleGrid.Object, togglePrefab);
        var toggle = copy.GetBelow<Toggle>(alsoInactive: true)!;
        toggle.Changed.Add(() => SetQualityLevel(toggle.Value, level));
        copy.GetBelow<Button>(alsoInactive: true)?.Clicks.Add(() => toggle.Value = true);
        if (copy.GetBelow<Label>(alsoInactive: true) is { } label) DynamicLocalizedUILabel.On(label).SetTextFromTerm(name);
        return toggle;
    }
}
