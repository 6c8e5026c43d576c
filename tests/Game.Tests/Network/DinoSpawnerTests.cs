namespace PexloGames.Tests;

public class DinoSpawnerTests
{
    static DinoBlueprint NewRecord => DinoBlueprint.CreateDinoBlueprint(CharacterDataContainer.GetCharacterData(3), 5, 2, -1, storyAIDino: false);

    [Fact]
    public void One_that_is_only_shown_keeps_its_looks_and_nothing_else()
    {
        using var game = new GameHost("MainScene");
        var dino = game.Do(() => DinoSpawner.SpawnUIDisplayDino(NewRecord, keepBattleEntity: true));
        game.Run(1);
        game.Do(() =>
        {
            Assert.Empty(dino.Object.GetAllBelow<Collider>(alsoInactive: true));
            Assert.Null(dino.Object.Get<DinoAI>());
            Assert.Null(dino.Object.Get<NetView>());
            Assert.NotNull(dino.Object.Get<BattleEntity>());
            Assert.All(dino.Object.AllBelow(alsoInactive: true), part => Assert.Equal((int)Layers.Widgets, part.Layer));
            Assert.Equal((0, 0.7f), (dino.Object.Get<AudioSource>()!.spatialBlend, dino.Object.Get<AudioSource>()!.volume));
            Assert.Single(dino.Object.GetAllBelow<SkinnedRenderer>(), skin => skin.Enabled);
        });
    }

    [Fact]
    public void One_of_the_players_own_belongs_to_him_wherever_it_comes_from()
    {
        using var game = new GameHost("MainScene");
        game.Do(() => PlayerSpawner.instance!.SpawnPlayer());
        var (wild, own) = game.Do(() => (Spawn(NewRecord), Spawn(new PlayerDino(NewRecord))));
        Assert.Null(wild.Owner);
        Assert.True(game.Do(() => own.IsCaptured));
        Assert.Equal(game.Do(() => PlayerSpawner.instance!.localPlayerRiderScript), own.Owner);

        static Dino Spawn(DinoBlueprint record) => DinoSpawner.SpawnAIDino(record, null, Vector3.Zero, Quaternion.Identity, false, isOwnedByPlayer: false);
    }
}
