namespace PexloGames;

public partial class ZoneSelectPopup
{
    /// <summary>True if the buttons lead to rooms of the story again whenever the popup opens.</summary>
    public bool resetTargetRoomTypeOnRefresh = true;

    partial bool LeadsToMatches => !resetTargetRoomTypeOnRefresh;

    public Button baseButton => ButtonTo(AreaKey.Base);
    public Button jungleButton => ButtonTo(AreaKey.Jungle);
    public Button snowButton => ButtonTo(AreaKey.Snow);

    public static bool EnableEnteringSnowScene(bool isPVP) => AreaProgressionData.Instance[AreaKey.Snow].IsOpen(isPVP);

    Button ButtonTo(AreaKey area) => cards.Find(card => card.Area.areaKey == area)!.button;

    [ByName] public void SetToLoadPVPScenes() => SetRooms(isPVP: true);
}
