using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

/// <summary>The player's first dinosaur, in the real base.</summary>
public class RideOutTests
{
    [Fact]
    public void A_dinosaur_is_ridden_out_of_its_habitat_and_goes_home_again()
    {
        using var game = GameHost.InBase();
        var home = game.Do(() =>
        {
            HabitatManager.Instance.AddDino(Keeping.Kind(DinosaurIDs.TriceratopsA), 1);
            HabitatManager.Instance.GetAllInhabitants()[0].SetIsSaddled(true);
            return HabitatManager.Instance.builtHabitatsInScene[0];
        });
        game.Run(1);
        var inside = Assert.Single(home.Dinos);
        Assert.InRange(Vector3.Distance(inside.Object.Position, home.Object.Position), 0, 14);

        game.Do(() => HabitatManager.Instance.MoveOutOfHabitat(inside, home, playAsWild: false));
        game.Run(1);
        game.Do(() =>
        {
            Assert.Equal((0, 1, true), (home.Dinos.Count, HabitatManager.Instance.InhabitantCount, Game.CurrentMountedDino!.OutOfHabitat));
            HabitatManager.Instance.ReturnToHabitat(Game.CurrentMountedDino!);
        });
        game.Run(1);
        game.Do(() =>
        {
            Assert.Null(Game.CurrentOutOfHabitatDino);
            Assert.Same(home, Assert.Single(home.Dinos).Object.GetAbove<Habitat>());
        });
    }
}
