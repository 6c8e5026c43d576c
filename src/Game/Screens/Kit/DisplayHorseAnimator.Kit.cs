/*
 * Accepts a single animation as a list of one, and lets go of the animations again. Cleanup must
 * stop listening before it drops the list, because it finds the signals through the entries.
 */
namespace PexloGames;

public partial class DisplayHorseAnimator
{
    public void SetCharacterToAnimate(WeightedCharacterAnimData one) => SetCharacterToAnimate([one]);

    public void Cleanup()
    {
        foreach (var entry in weightedCharacterAnimDatas) Unhear(entry.characterAnimation.AnimationPlayed, PlayAnimationAfterRandomWait);
        weightedCharacterAnimDatas = [];
    }
}
