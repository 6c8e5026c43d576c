namespace PexloGames;

public partial class InputReceiver
{
    public static event Action<bool>? OnPressEvent { add => state.Value.Pressed += value; remove => state.Value.Pressed -= value; }
    public static event Action<bool>? OnSelectEvent { add => state.Value.Selected += value; remove => state.Value.Selected -= value; }

    public static bool touchDown => state.Value.IsDown;
}
