namespace PexloGames;

/// <summary>Its object is there only where one kind of game is played.</summary>
public sealed class OnlyShowIfRoomMatches : Component
{
    public RoomType roomType = RoomType.TeamPvP;

    protected override void OnCreated() => EnvironmentSceneChanger.NewSceneLoaded += Follow;
    protected override void OnEnabled() => Follow();
    protected override void OnDestroyed() => EnvironmentSceneChanger.NewSceneLoaded -= Follow;

    void Follow(SceneReference scene) => Follow();

    void Follow() => Object.ActiveSelf = NetworkRoomInfo.RoomType == roomType;
}
