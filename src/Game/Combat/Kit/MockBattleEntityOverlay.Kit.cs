/*
 * Replaces overlay calls with empty ones, so callers need no special case.
 */
namespace PexloGames;

public partial class MockBattleEntityOverlay
{
    public override void SetBlockingIndicatorTargetEntity(BattleEntity entity) { }
    public override IEnumerator<Wait> MakeVisibleForSeconds(float seconds) { yield break; }
}
