namespace PexloGames.Tests;

public class HerdTests
{
    [Fact]
    public void A_herd_is_there_while_the_player_is_near_and_replaces_who_dies()
    {
        using var game = GameHost.InBase();
        var herd = game.Do(() => Objects.All<DinoMob>().Single(mob => mob.Object.Name == "Stegosaurus herd"));
        GoTo(herd.Object.Position + new Vector3(60, 0, 0));
        int all = herd.m_totalDinos;
        Assert.Equal(all, herd.CurrentDinos.Count);
        var area = game.Do(() => herd.Object.GetAbove<Area>()!.DinoRuntimeSet!);
        Assert.All(herd.CurrentDinos, dino =>
        {
            Assert.Equal(Species.Stegosaurus, dino.species);
            Assert.InRange(dino.dinoBlueprint!.Level, 1, 3);
            Assert.Contains(dino, area.items);
            Assert.InRange(Vector3.Distance(dino.Object.Position, herd.Object.Position), 0, 50);
        });

        var food = game.Do(() => SupplyContainer.Instance.Meat);
        int had = food.Amount;
        var victim = herd.CurrentDinos[1];
        game.Do(() => victim.battleEntity!.ApplyDamage(Game.LocalRider!.Object.GetBelow<BattleEntity>(), 100000));
        game.Run(2);
        Assert.Equal(all - 1, herd.CurrentDinos.Count);
        Assert.True(food.Amount > had);
        game.Run(herd.m_spawnDelaySeconds);
        Assert.Equal(all, herd.CurrentDinos.Count);

        var members = herd.CurrentDinos.ToArray();
        var mount = game.Do(() =>
        {
            PlayerDino record = new(DinoBlueprint.CreateDinoBlueprint(CharacterDataContainer.GetCharacterData(3), 5, 2, -1, storyAIDino: false));
            return DinoSpawner.SpawnOnline(record, Game.LocalRider!, Game.LocalRider!.Object.Position + new Vector3(4, 0, 0), Quaternion.Identity);
        });
        foreach (var action in new Action<Rider>[] { rider => rider.Mount(mount), rider => rider.Dismount() })
        {
            game.Do(() => action(Game.LocalRider!));
            game.Run(4);
            Assert.Equal(members, herd.CurrentDinos);
        }

        game.Do(() => herd.CurrentDinos[0].battleEntity!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
        game.Frames(2);
        GoTo(herd.Object.Position + new Vector3(0, 0, herd.Object.Get<SphereCollider>()!.radius + 20));
        game.Run(herd.m_spawnDelaySeconds);
        Assert.Empty(herd.CurrentDinos);

        (herd.riddenByNPC, herd.npcCharacterAppearanceProfileName) = (true, "Wanderers");
        GoTo(herd.Object.Position + new Vector3(60, 0, 0));
        Assert.All(herd.CurrentDinos, dino => Assert.NotNull(dino.saddleNodeNPC!.GetBelow<NPC>()));
        Assert.True(herd.CurrentDinos[0].NPCRidden);

        void GoTo(Vector3 place)
        {
            game.Do(() => Game.LocalRider!.joyPawn.MoveTo(place));
            game.Run(0.5f);
        }
    }
}
