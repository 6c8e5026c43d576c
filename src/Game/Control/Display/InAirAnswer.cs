namespace PexloGames;

/// <summary>For keys that have a button only on the ground.</summary>
public sealed class InAirAnswer : KeyAnswer
{
    /// <summary>Whoever clicks words away with the same key goes on for a moment after their end.</summary>
    const double secondsAfterWords = 1.2;

    protected override bool IsWithoutButtons => Game.LocalRider is { joyPawn.isFlying: true };
    protected override bool CanPlay => PlayerScreen.SecondsBackInWorld > secondsAfterWords;
}
