/*
 * Turns the local rider towards a target over several frames and offers small entry points that do
 * nothing when their object is missing.
 */
namespace PexloGames;

public partial class GameManager
{
    /// <summary>
    /// Also true while there is no NetPlayersManager, because null does not match the pattern.
    /// </summary>
    public bool PlayerVisibilityToggle => NetPlayersManager.instance is not { IsHidingOtherPlayers: true };

    public void HaveRiderFaceTarget(SceneObject target)
    {
        Start(Turn());

        IEnumerator<Wait> Turn()
        {
            // The rider is read again each frame, so the turn ends when he or the target is gone.
            while (target.IsAlive && rider is { } turning && !turning.baseModelRef.IsFacingTarget(target, 1))
            {
                turning.joyPawn.RotateTowardsTarget(target);
                yield return Wait.NextFrame;
            }
        }
    }

    [ByName] public void RespawnPlayer() => rider?.Revive();
    [ByName] public void SkipTutorial() => DevConsole.Instance?.SkipTutorial(0);
}
