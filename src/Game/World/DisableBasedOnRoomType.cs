/*
 * Keeps its object active only while the current room type is in the list, checked on enabling and
 * after scene loads; an empty list hides it.
 */
namespace PexloGames;

/// <summary>Removes its object in certain modes.</summary>
public sealed class DisableBasedOnRoomType : Component
{
    public List<RoomType> roomTypesToEnableOn = [];

    public void EnableOrDisable() => Object.ActiveSelf = roomTypesToEnableOn.Contains(NetworkRoomInfo.RoomType);

    protected override void OnCreated() => Hear(EnvironmentSceneChanger.NewSceneLoaded, Follow);
    protected override void OnEnabled() => EnableOrDisable();

    void Follow(SceneReference scene) => EnableOrDisable();
}
