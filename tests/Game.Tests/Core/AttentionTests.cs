namespace PexloGames.Tests;

public class AttentionTests
{
    [Fact]
    public void Who_speaks_on_an_inactive_object_keeps_nobody_waiting()
    {
        using GameHost game = new();
        bool isSaid = false;
        game.Do(() =>
        {
            var (asleep, awake) = (new SceneObject("Asleep").Add<AudioSource>(), new SceneObject("Awake").Add<AudioSource>());
            asleep.Object.ActiveSelf = false;
            asleep.SayInTurn(Importance.Rank, static () => true, static () => { });
            awake.SayInTurn(Importance.News, static () => true, () => isSaid = true);
        });
        game.Run(0.1f);
        Assert.True(isSaid);
    }
}
