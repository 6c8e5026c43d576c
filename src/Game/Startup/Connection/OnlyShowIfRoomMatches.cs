namespace PexloGames;

/// <summary>Shows its object in certain modes only.</summary>
public sealed class OnlyShowIfRoomMatches : Component
{
    public RoomType roomType = RoomType.TeamPvP;

    protected override void OnCreated() => Hear(EnvironmentSceneChanger.NewSceneLoaded, Follow);
    protected override void OnEnabled() => Follow();

    void Follow(SceneReference scene) => Follow();

    void Follow() => Object.ActiveSelf = NetworkRoomInfo.RoomType == roomType;
}
