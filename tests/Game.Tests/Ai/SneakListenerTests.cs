namespace PexloGames.Tests;

public class SneakListenerTests
{
    [Fact]
    public void Being_seen_and_being_lost_are_each_told_once()
    {
        using var game = GameHost.InBase();
        List<string> told = [];
        var guard = game.Do(() =>
        {
            var player = Game.LocalRider!.Object;
            var made = new SceneObject("Guard") { LocalPosition = player.Position + player.Forward * 4, LocalRotation = Turn.Look(-player.Forward) };
            var listener = made.Add<SneakListener>();
            listener.angleBasedDetection = made.Add<AngleBasedDetection>();
            listener.angleBasedDetection.detectionRangeSqrd = 100;
            listener.OnTargetVisible.Add((_, _) => told.Add("seen"));
            listener.OnTargetLost.Add((_, _) => told.Add("lost"));
            return made;
        });
        game.Run(4);
        game.Do(() => guard.Rotation = Turn.Look(-guard.Forward));
        game.Run(3);
        Assert.Equal(["seen", "lost"], told);
    }
}
