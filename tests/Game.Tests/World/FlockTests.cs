namespace PexloGames.Tests;

public class FlockTests
{
    [Fact]
    public void What_soars_over_the_valley_uses_its_wings_also_after_it_was_hidden()
    {
        using var game = GameHost.InBase();
        var flyer = game.Do(() => Objects.First<Soarer>()!.Object);
        Assert.Contains(State(), flight);

        game.Do(() => flyer.ActiveSelf = false);
        game.Run(0.1f);
        game.Do(() => flyer.ActiveSelf = true);
        game.Run(1);
        Assert.Contains(State(), flight);

        string State() => game.Do(() => flyer.Get<Animator>()!.State.Name);
    }

    static readonly string[] flight = ["Fly", "Glide"];
}
