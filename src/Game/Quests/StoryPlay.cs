namespace PexloGames;

/// <summary>
/// A match never touches the story, nor the story a match. From the moment a player sets out for a match until he is back the story
/// rests: nothing of it begins, speaks or pays. What he has reached on the way there leads on when he is back.
/// </summary>
public static class StoryPlay
{
    static readonly PerGame<Action<SceneReference>?> areaPrepared = new(() => null), areaEntered = new(() => null);

    public static bool GoesOn => NetworkRoomInfo.IsStoryRoom && EnvironmentSceneChanger.instance is not { RoomTypeCache: not RoomType.Normal };

    /// <summary>As <see cref="EnvironmentSceneChanger.OnSceneLoadedPreFadeIn"/>, but never for a match.</summary>
    public static event Action<SceneReference>? AreaPrepared { add => areaPrepared.Value += value; remove => areaPrepared.Value -= value; }

    /// <summary>As <see cref="EnvironmentSceneChanger.NewSceneLoaded"/>, but never for a match.</summary>
    public static event Action<SceneReference>? AreaEntered { add => areaEntered.Value += value; remove => areaEntered.Value -= value; }

    internal static void TellPrepared(SceneReference scene)
    {
        if (GoesOn) areaPrepared.Value?.Invoke(scene);
    }

    internal static void TellEntered(SceneReference scene)
    {
        if (GoesOn) areaEntered.Value?.Invoke(scene);
    }
}
