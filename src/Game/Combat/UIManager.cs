namespace PexloGames;

/// <summary>Tells the action bar and the bars over heads what happens in a fight.</summary>
[Unfinished("nothing is shown")]
public static class UIManager
{
    public static void OnDinoChanged(BattleEntity entity) { }
    public static void OnLocalPlayerBasicAttackReceived(BattleEntity source, BasicAttack attack) { }
    public static void OnHeavyAttackStaminaReqReached() { }
    public static void OnHeavyAttackStaminaReqDepleted() { }
}
