/*
 * Loads each area of the repository into a scene of its own, with its ground and its places, and
 * checks that the expected places are there and that spawns stand on gentle ground. The theory
 * runs once for each name in Repository.Areas.
 */
namespace PexloGames.Tests;

public class AreaTests
{
    public static TheoryData<string> Areas => [.. Repository.Areas];

    [Theory]
    [MemberData(nameof(Areas))]
    public void An_area_loads_whole_and_everything_stands_on_its_ground(string area)
    {
        using var game = new GameHost("Place", new Dictionary<string, string>
        {
            ["scenes/Place"] = $$"""{ "children": { "Ground": { "template": "areas/Ground", "area": "{{area}}" }, "Places": { "template": "../made/areas/{{area}}.places" } } }""",
        });
        game.Frames(2);
        game.Do(() =>
        {
            var places = Objects.Named("Places")!.Children;
            var ground = Terrain.Active!;
            Assert.Equal(area == "Base" ? 9 : 0, places.Count(place => place.Name.StartsWith("Habitat ") && place.Name != "Habitat spawn"));
            Assert.Single(places, place => place.Name == "Default spawn");
            // As && binds before ||, the exception for "field" concerns the Survival places alone.
            foreach (var spawn in places.Where(place => place.Name.EndsWith("spawn") || place.Name.StartsWith("Survival ") && !place.Name.EndsWith("field")
                || place.Name.StartsWith("Team ")))
            {
                float over = spawn.Position.Y - ground.Object.Position.Y - ground.HeightAt(spawn.Position);
                Assert.InRange(over, -0.1f, 0.1f);
                // SteepnessAt wants fractions of the area, here 1024 wide and centred on the
                // origin: X = 0 becomes 0.5.
                Assert.True(ground.data.SteepnessAt((spawn.Position.X + 512) / 1024, (spawn.Position.Z + 512) / 1024) < 30, spawn.Name);
            }
        });
    }
}
