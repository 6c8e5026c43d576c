namespace PexloGames.Tests;

public class RoomTests
{
    [Fact]
    public void Two_players_meet_by_scene_and_the_second_inherits_the_room()
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann");
        Assert.Equal(["connected", "lobby joined", "list ", "random join failed 32704", "lobby left", "created", "joined"], ann.Told);
        ann.Client.LocalPlayer.Properties.Set("Rank", 7);
        ann.Client.Room!.Properties.Set("PVPSTATE", 2);
        Assert.Equal(2, ann.Client.Room.Properties.Get("PVPSTATE", 0));
        party.Run(0.1);
        int read = ann.Told.Count;

        var ben = party.NewGuest("Ben");
        ben.Client.LocalPlayer.Properties.Set("Rank", 3);
        ben.Client.Connect("2.00");
        party.RunUntil(() => ben.Client.InLobby);
        ben.JoinOrCreate("Base");
        party.Run(0.2);

        Assert.Equal("Ann's Base", ben.Client.Room!.Name);
        Assert.Equal(("Base", 0, 2), (ben.Client.Room.Properties["s"], ben.Client.Room.Properties["rt"], ben.Client.Room.Properties["PVPSTATE"]));
        Assert.Equal(7, ben.Client.Room.Players[0].Properties["Rank"]);
        Assert.Equal(3, ann.Client.Room.Players[1].Properties["Rank"]);
        Assert.Equal((1, 2), (ann.Client.LocalPlayer.Number, ben.Client.LocalPlayer.Number));
        Assert.True(ann.Client.IsMaster && !ben.Client.IsMaster);
        Assert.Equal(["Ben came"], ann.ToldSince(ref read));

        read = ben.Told.Count;
        int readOfAnn = ann.Told.Count;
        ann.Client.LeaveRoom();
        party.Run(0.2);

        Assert.Equal(["Ann went", "Ben is master"], ben.ToldSince(ref read));
        Assert.Equal(["left", "lobby joined", "list Ann's Base 1/12"], ann.ToldSince(ref readOfAnn));
        Assert.True(ben.Client.IsMaster);
        Assert.Empty(ann.Problems.Concat(ben.Problems));
    }
}
