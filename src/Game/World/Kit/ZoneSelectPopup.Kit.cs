namespace PexloGames;

public partial class ZoneSelectPopup
{
    public Button baseButton => ButtonTo(AreaKey.Base);
    public Button jungleButton => ButtonTo(AreaKey.Jungle);
    public Button snowButton => ButtonTo(AreaKey.Snow);

    public static bool EnableEnteringSnowScene(bool isPVP) => AreaProgressionData.Instance[AreaKey.Snow].IsOpen(isPVP);

    Button ButtonTo(AreaKey area) => cards.Find(card => card.Area.areaKey == area)!.button;

    [ByName] public void SetToLoadPVPScenes() => SetRooms(isPVP: true);
}
