namespace PexloGames;

/// <summary>
/// Helps a player who runs towards the camera and cannot see where he goes. The camera rises and moves back until the ground ahead of
/// him is visible, and returns behind him when he has stopped.
/// </summary>
sealed class TowardsView
{
    const float facingDegrees = 120, secondsRising = 0.5f;
    const float secondsOfLongRun = 0.7f, secondsOfPause = 0.3f, behindDegrees = 8, degreesPerSecond = 200, softDegrees = 60, slowestShare = 0.2f;

    float share, ran, stood;

    /// <summary>Returns how far the camera has risen, from 0 to 1.</summary>
    /// <param name="isFree">The player has not turned the view himself, nor does anything else.</param>
    public float Follow(CameraAxis axis, Rider rider, SceneObject eye, bool moves, bool isFree)
    {
        float off = Numbers.AngleAbout(eye.Forward with { Y = 0 }, rider.riderAnim.Object.Forward with { Y = 0 }, Vector3.UnitY);
        bool comes = isFree && moves && MathF.Abs(off) > facingDegrees;
        share = Numbers.Lerp(share, comes ? 1 : 0, Time.Delta / secondsRising);
        if (comes) (ran, stood) = (ran + Time.Delta, 0);
        else if (moves || !isFree) ran = 0;
        else if (ran > secondsOfLongRun && (stood += Time.Delta) > secondsOfPause) ComeRound(axis, off);
        return share;
    }

    void ComeRound(CameraAxis axis, float off)
    {
        if (MathF.Abs(off) < behindDegrees) ran = 0;
        else axis.Move(MathF.Sign(off) * degreesPerSecond * Math.Clamp(MathF.Abs(off) / softDegrees, slowestShare, 1) * Math.Min(1, stood - secondsOfPause) * Time.Delta);
    }
}
