namespace PexloGames.Tests;

public class PlayerPlateTests
{
    [Fact]
    public void The_plate_shows_who_is_in_play_and_follows_his_health()
    {
        using var host = new InterfaceHost("");
        var (rider, plate) = host.Game.Do(() =>
        {
            var rider = LocalPlayer.Enter(rank: 7);
            rider.battleEntity.Initialize(new DefaultBattleable(new Stats(149.6f, 0), 99.7f), rider.joyPawn);
            Net.PlayerName = "Mara";
            return (rider, Interface.AddChild(Interface.Main!.Object, Assets.Template("ui/hud/PlayerPlate")!).Get<MainViewCharacterInfoDisplay>()!);
        });
        host.Game.Frames(2);
        Assert.Equal(("Mara", "7", "99 / 150", 0), (plate.nameLabel.text, Rank(), plate.healthLabel.text, plate.portraitSprite.alpha));

        host.Do(() => rider.battleEntity.UpdateCurrentHealth(50));
        host.Game.Frames(2);
        Assert.Equal("50 / 150", plate.healthLabel.text);
        Assert.Equal(0.334f, plate.healthbarFill.fillAmount, 0.001f);

        host.Do(() => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(8));
        Assert.Equal("7", Rank()); // until the bar of experience is full
        host.Game.Run(3);
        Assert.Equal("8", Rank());

        string Rank() => host.Game.Do(() => plate.Object.Find("Rank/Text")!.Get<Label>()!.text);
    }
}
