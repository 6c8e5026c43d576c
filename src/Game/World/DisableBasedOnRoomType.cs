namespace PexloGames;

/// <summary>Removes its object in certain modes.</summary>
public sealed class DisableBasedOnRoomType : Component
{
    public List<RoomType> roomTypesToEnableOn = [];

    public void EnableOrDisable() => Object.ActiveSelf = roomTypesToEnableOn.Contains(NetworkRoomInfo.RoomType);

    protected override void OnCreated() => EnvironmentSceneChanger.NewSceneLoaded += Follow;
    protected override void OnEnabled() => EnableOrDisable();
    protected override void OnDestroyed() => EnvironmentSceneChanger.NewSceneLoaded -= Follow;

    void Follow(SceneReference scene) => EnableOrDisable();
}
