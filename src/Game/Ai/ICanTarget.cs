namespace PexloGames;

/// <summary>Says whom somebody may aim at.</summary>
public interface ICanTarget
{
    bool CanTarget(Collider collider);
}

/// <summary>Says whom somebody may listen to.</summary>
public interface ICanTargetSoundMakerStrategy
{
    bool CanListenToTarget(SoundMaker soundMaker);
}
