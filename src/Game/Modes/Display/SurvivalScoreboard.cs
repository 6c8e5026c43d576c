namespace PexloGames;

/// <summary>The players of a survival room, sorted by points.</summary>
public sealed partial class SurvivalScoreboard : PopupWindow
{
    public Grid playerScoreGrid = null!;

    /// <summary>Tells who is the only one here why the list is so short.</summary>
    public SceneObject whileAlone = null!;

    PlayerScoreEntry[] entries = [];
    float untilLook;

    public override void Show()
    {
        base.Show();
        Refresh();
    }

    public void Refresh()
    {
        SurvivalPlayer[] players = [.. SurvivalPlayer.Ranking];
        for (int i = 0; i < entries.Length; i++)
        {
            entries[i].Object.ActiveSelf = i < players.Length;
            if (i < players.Length) entries[i].Set(players[i].NickName, players[i].points, i + 1, players[i].IsLocalPlayer);
        }
        playerScoreGrid.Reposition();
        whileAlone.ActiveSelf = players.Length == 1;
    }

    /// <summary>The others play on while he reads.</summary>
    protected override void Tick()
    {
        const float secondsBetweenLooks = 0.5f;
        if (!Showing || (untilLook -= Delta) > 0) return;

        untilLook = secondsBetweenLooks;
        Refresh();
    }

    protected override void OnCreated() => entries = [.. playerScoreGrid.Object.GetAllBelow<PlayerScoreEntry>(alsoInactive: true)];
}
