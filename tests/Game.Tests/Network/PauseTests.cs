namespace PexloGames.Tests;

/// <summary>Somebody closes his computer for a while, or the one that runs the service.</summary>
public sealed class PauseTests : IDisposable
{
    readonly Match match = new();

    public void Dispose() => match.Dispose();

    [Theory]
    [InlineData("Service", RoomType.Normal, 1)]
    [InlineData("Service", RoomType.Normal, 50)]
    [InlineData("Service", RoomType.TeamPvP, 50)]
    [InlineData("Service", RoomType.Survival, 20)]
    [InlineData("Ann", RoomType.Normal, 20)]
    [InlineData("Ann", RoomType.TeamPvP, 20)]
    [InlineData("Bob", RoomType.TeamPvP, 1)]
    [InlineData("Bob", RoomType.Survival, 50)]
    public void Whoever_was_paused_meets_the_others_again(string who, RoomType room, float seconds)
    {
        var (ann, bob) = (match.NewPlayer("Ann"), match.NewPlayer("Bob"));
        if (room != RoomType.Normal)
        {
            match.Travel(ann, room);
            match.Travel(bob, room);
        }
        match.Run(2);
        match.Pause(who == "Ann" ? ann : who == "Bob" ? bob : null, seconds);
        match.Run(15);
        Assert.All(match.Players, game => Assert.Equal((true, false, 2, 2, room, false), game.Do(static () => (Net.InRoom, Net.OfflineMode, Net.Players.Count,
            Objects.All<Rider>().Count(), NetworkRoomInfo.RoomType, Objects.First<DisconnectedPopup>()!.Showing))));
        if (room == RoomType.TeamPvP) Assert.Equal(2, match.Players.Select(game => game.Do(static () => TeamPvPManager.Instance!.localPlayersTeam)).Distinct().Count());
        if (room != RoomType.Normal) Assert.Equal(Match.OwnFighter(ann).GetHP(), Match.Copy(Match.OwnFighter(ann), bob).GetHP(), 150f);
    }

    /// <summary>Without pictures. Only when he has made room does his game stand still.</summary>
    [Fact]
    public void Whoever_minimises_his_game_in_a_match_can_be_beaten_there()
    {
        var (ann, bob) = (match.NewPlayer("Ann"), match.NewPlayer("Bob"));
        match.Travel(ann, RoomType.Survival);
        match.Travel(bob, RoomType.Survival);
        bob.Do(static () => App.Pause(true));
        match.Run(2);
        Assert.False(MayRest());
        bob.Do(() => Match.OwnFighter(bob).ApplyDamage(Match.Copy(Match.OwnFighter(ann), bob), 100000));
        match.Run(2);
        Assert.True(ann.Do(() => Match.Copy(Match.OwnFighter(bob), ann).IsDead));

        match.Pause(bob, 20); // a lost line
        Assert.False(MayRest());
        match.RunUntil(() => bob.Do(static () => !Net.OfflineMode && Net.Players.Count == 2));
        bob.Do(static () => Objects.First<InactivityTimer>()!.SetInactiveNotificationTime(1));
        match.Run(3);
        Assert.Equal((true, 1), (MayRest(), ann.Do(static () => Net.Players.Count)));

        bool MayRest() => bob.Do(static () => GameStart.MayRest(RunningGame.Current));
    }
}
