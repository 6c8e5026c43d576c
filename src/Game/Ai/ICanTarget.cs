namespace PexloGames;

/// <summary>Decides who can be targeted.</summary>
public interface ICanTarget
{
    bool CanTarget(Collider collider);
}

/// <summary>Decides whose sounds can be heard.</summary>
public interface ICanTargetSoundMakerStrategy
{
    bool CanListenToTarget(SoundMaker soundMaker);
}
