namespace PexloGames;

/// <summary>A button that shows and hides the map. It does nothing in areas without a map.</summary>
public sealed class ToggleMapButton : Component
{
    public Button mapButton = null!;

    MapUpdater? Map => field = field.Alive() ?? Objects.First<MapUpdater>();

    [ByName] public void ToggleMap() => Map?.ToggleMap();

    protected override void Tick() => mapButton.Object.ActiveSelf = Map is { currentSceneHasMap: true };
}
