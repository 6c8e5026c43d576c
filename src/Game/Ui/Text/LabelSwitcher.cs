/*
 * Keeps an on/off flag and writes the matching text through the label component beside it,
 * beginning with the preset flag on creation.
 */
namespace PexloGames;

/// <summary>A label that shows one of two texts.</summary>
public sealed partial class LabelSwitcher : Component
{
    public bool switched;
    public string switchedOffLabel = "Off";
    public string switchedOnLabel = "On";

    DynamicLocalizedUILabel? dynamicLabel;

    [ByName] public void SwitchLabel() => SwitchLabel(!switched);

    public void SwitchLabel(bool value)
    {
        switched = value;
        // Found on first use, so callers may switch before OnCreated, and looked up again if
        // destroyed.
        dynamicLabel = dynamicLabel.Alive() ?? Object.Get<DynamicLocalizedUILabel>() ?? Object.Add<DynamicLocalizedUILabel>();
        dynamicLabel.SetTextFromTerm(switched ? switchedOnLabel : switchedOffLabel);
    }

    protected override void OnCreated() => SwitchLabel(switched);
}
