namespace PexloGames;

/// <summary>The sounds that a clip of a character can ask for.</summary>
[Unfinished("it has no sounds")]
public class AnimationEventSoundData : DataAsset;
