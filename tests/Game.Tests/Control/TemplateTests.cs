namespace PexloGames.Tests;

public class CharacterTemplateTests
{
    [Theory]
    [InlineData("HumanRider (Male)")]
    [InlineData("HumanRider (Female)")]
    public void A_rider_comes_with_all_its_parts(string template)
    {
        using var game = new GameHost();
        var rider = game.Do(() => Objects.Copy(Assets.Template(template)!).Get<Rider>()!);
        game.Run(1);
        Assert.Equal("Idle", game.Do(() => rider.riderAnim.State.Name));
    }
}
