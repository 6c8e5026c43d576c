/*
 * Gives events in content a call without arguments for each label state.
 */
namespace PexloGames;

public partial class LabelSwitcher
{
    [ByName] public void SwitchOn() => SwitchLabel(true);
    [ByName] public void SwitchOff() => SwitchLabel(false);
}
