/*
 * Hides the view through a parameterless method that passes null on.
 */
namespace PexloGames;

public partial class UIView
{
    [ByName] public void ExecuteHide() => Hide(null);
}
