namespace PexloGames.Tests;

/// <summary>The game's own steps hang on these answers: another order, and it waits forever or runs in circles.</summary>
public class OfflineTests
{
    /// <summary>A guest whose game joins a room wherever it can, as the real one does.</summary>
    static Guest NewPlayer(Party party)
    {
        var ann = party.NewGuest("Ann");
        void Join()
        {
            if (ann.Client.InLobby || ann.Client.OfflineMode) ann.JoinOrCreate("Base");
        }
        ann.Reactions["connected"] = Join;
        ann.Reactions["lobby joined"] = Join;
        ann.Reactions["left"] = () =>
        {
            if (ann.Client.OfflineMode) Join();
        };
        ann.Reactions["disconnected"] = () => ann.Client.Connect("2.00");
        return ann;
    }

    [Fact]
    public void Switching_on_ends_the_connection_quietly_and_offers_a_room_of_ones_own()
    {
        using var party = new Party();
        var ann = NewPlayer(party);
        ann.Client.Connect("2.00");
        party.RunUntil(() => ann.Client.InRoom);
        ann.Told.Clear();

        ann.Client.OfflineMode = true;
        Assert.True(ann.Client is { IsConnected: true, IsMaster: true, Ping: 0, InRoom: false });
        Assert.Empty(ann.Told);
        party.Frames();
        Assert.Equal(["left", "connected"], ann.Told);
        party.Frames();
        Assert.Equal(["created", "joined"], ann.Told.Skip(2));
        Assert.Equal("Base", ann.Client.Room!.Properties["s"]);

        ann.Client.Room.Properties.Set("PVPSTATE", 1);
        ann.Client.LeaveRoom();
        party.Run(1);
        Assert.Equal(["left", "created", "joined"], ann.Told.Skip(4));
        Assert.Equal(ClientState.Joined, ann.Client.State);
    }

    [Fact]
    public void A_connection_asked_for_while_on_is_the_offline_one()
    {
        using var party = new Party();
        var ann = NewPlayer(party);
        ann.Client.OfflineMode = true;
        ann.Client.Connect("2.00");
        party.Frames();
        Assert.Equal(["connected"], ann.Told);
        party.Run(0.1);
        ann.Told.Clear();

        ann.Client.Connect("2.00");
        party.Run(0.1);
        Assert.Equal(["connected"], ann.Told);
        Assert.True(ann.Client.OfflineMode && ann.Client.InRoom);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Switching_off_with_a_request_in_the_same_frame_just_connects(bool requestFirst)
    {
        using var party = new Party();
        var ann = NewPlayer(party);
        ann.Client.OfflineMode = true;
        party.Run(0.1);
        ann.Told.Clear();

        if (requestFirst) ann.Client.Connect("2.00");
        ann.Client.OfflineMode = false;
        Assert.False(ann.Client.IsConnected);
        if (!requestFirst) ann.Client.Connect("2.00");
        party.Run(0.5);
        Assert.Equal(["left", "connected", "lobby joined"], ann.Told.Take(3));
        Assert.DoesNotContain("disconnected", ann.Told);
        Assert.True(ann.Client.InRoom);
    }

    [Fact]
    public void Switching_off_without_a_request_tells_the_game_to_connect()
    {
        using var party = new Party();
        var ann = NewPlayer(party);
        ann.Client.OfflineMode = true;
        party.Run(0.1);
        ann.Told.Clear();

        ann.Client.OfflineMode = false;
        Assert.False(ann.Client.IsConnected);
        party.Frames();
        Assert.Equal(["disconnected"], ann.Told);
        party.Run(0.5);
        Assert.Equal(["connected", "lobby joined"], ann.Told.Skip(1).Take(2));
        Assert.True(ann.Client is { InRoom: true, OfflineMode: false });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_idle_player_goes_offline_three_frames_after_the_connection(bool serviceIsGone)
    {
        using var party = new Party();
        var ann = NewPlayer(party);
        ann.Client.Connect("2.00");
        party.RunUntil(() => ann.Client.InRoom);
        if (serviceIsGone) ann.Line!.IsPulled = true;
        ann.Told.Clear();

        ann.Client.Disconnect();
        party.Frames(3);
        Assert.Equal("disconnected", ann.Told[0]);
        ann.Client.OfflineMode = true;
        party.Run(30);
        Assert.Single(ann.Told, "disconnected");
        Assert.Equal(["connected", "created", "joined"], ann.Told[^3..]);
        Assert.True(ann.Client.OfflineMode);
    }

    [Fact]
    public void Disconnecting_ends_the_offline_mode_and_says_so()
    {
        using var party = new Party();
        var ann = party.NewGuest("Ann");
        ann.Client.OfflineMode = true;
        party.Run(0.1);
        ann.Reactions["disconnected"] = () => ann.Client.OfflineMode = true;
        ann.Told.Clear();

        ann.Client.Disconnect();
        Assert.False(ann.Client.OfflineMode || ann.Client.IsConnected);
        party.Frames();
        Assert.Equal(["disconnected"], ann.Told);
        party.Frames();
        Assert.Equal(["disconnected", "connected"], ann.Told);
    }
}
