namespace PexloGames;

/// <summary>
/// Tells whether the story is running. It pauses from the moment the player sets out for a match until he is back: nothing begins,
/// nobody talks, and no reward is given. What he completed on the way there counts when he returns.
/// </summary>
public static class StoryPlay
{
    static readonly PerGame<Signal<SceneReference>> areaPrepared = new(() => new()), areaEntered = new(() => new());

    public static bool GoesOn => NetworkRoomInfo.IsStoryRoom && EnvironmentSceneChanger.instance is not { RoomTypeCache: not RoomType.Normal };

    /// <summary>Like <see cref="EnvironmentSceneChanger.OnSceneLoadedPreFadeIn"/>, but not raised for matches.</summary>
    public static Signal<SceneReference> AreaPrepared => areaPrepared.Value;

    /// <summary>Like <see cref="EnvironmentSceneChanger.NewSceneLoaded"/>, but not raised for matches.</summary>
    public static Signal<SceneReference> AreaEntered => areaEntered.Value;

    internal static void TellPrepared(SceneReference scene)
    {
        if (GoesOn) areaPrepared.Value.Raise(scene);
    }

    internal static void TellEntered(SceneReference scene)
    {
        if (GoesOn) areaEntered.Value.Raise(scene);
    }
}
