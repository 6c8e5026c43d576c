/*
 * Offers the signals and the touch state of the shared input state as static members, looked up
 * anew at each access.
 */
namespace PexloGames;

public partial class InputReceiver
{
    public static Signal<bool> OnPressEvent => state.Value.Pressed;
    public static Signal<bool> OnSelectEvent => state.Value.Selected;

    public static bool touchDown => state.Value.IsDown;
}
