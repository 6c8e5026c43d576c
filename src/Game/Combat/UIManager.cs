namespace PexloGames;

/// <summary>Tells the action bar and the bars over heads what happens in a fight.</summary>
[Unfinished("nothing is shown")]
public static class UIManager
{
    public static void OnDinoChanged(BattleEntity entity) { }
}
