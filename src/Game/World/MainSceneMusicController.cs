namespace PexloGames;

/// <summary>Chooses the music of the present area.</summary>
[Unfinished("there is no music")]
public sealed class MainSceneMusicController : Component;
