namespace PexloGames.Tests;

/// <summary>Nothing holds the player that he cannot let go of with the keys that he uses anyway.</summary>
public sealed class ReinsTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();

    public void Dispose() => game.Dispose();

    static Rider Player => Game.LocalRider!;
    static ActionButton Button => ActionUI.instance!.mainActionButton;

    static DinoBlueprint Record(string kind, int level) => DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/" + kind)!, level, 1, -1, true);

    Dino Wild(float distance) => game.Do(() =>
    {
        var from = Player.riderAnim.Object;
        Navigation.Sample(from.Position + from.Forward * distance, out var place, 10);
        var dino = DinoSpawner.SpawnAIDino(Record("StegosaurusA", 1), null, place, Quaternion.Identity, true, isOwnedByPlayer: false);
        dino.AI!.Enabled = false;
        return dino;
    });

    void Ride()
    {
        game.Do(() => Player.MountInstant(DinoSpawner.SpawnOnline(new PlayerDino(Record("TriceratopsA", 10)), Player, Player.Object.Position, Player.riderAnim.Object.Rotation)));
        game.Run(1);
    }

    [Theory]
    [InlineData(false, Key.D, 0.5f, false)]
    [InlineData(false, Key.W, 0.5f, true)]
    [InlineData(true, Key.D, 1.5f, true)]
    [InlineData(true, Key.S, 0.3f, true)]
    [InlineData(true, Key.S, 1.2f, false)]
    public void Steering_away_lets_go_of_an_animal_and_backing_off_of_an_enemy(bool fights, Key key, float seconds, bool staysLocked)
    {
        var animal = Wild(15);
        Ride();
        game.Do(() =>
        {
            Player.OnStartActionOnTarget!(animal.Object.Get<ITargettable>()!);
            if (fights) Player.CurrentBattleEntity.SetInCombat(true);
        });
        Assert.True(game.Do(() => Player.lockedOn));
        game.Player.Hold(key, seconds);
        Assert.Equal(staysLocked, game.Do(() => Player.lockedOn));
    }

    [Fact]
    public void One_key_gets_off_calls_and_gets_on_again()
    {
        game.Do(() =>
        {
            var own = (PlayerDino)HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, 1).dinoBlueprint!;
            own.SetIsSaddled(true);
            HabitatManager.Instance.MoveOutOfHabitat(own.FacilityEntityID, Player, progressQuest: false, playAsWild: false);
        });
        game.Run(1);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Do(() => Player.joyPawn.MoveTo(Player.Object.Position + Player.Object.Forward * 28));
        game.Run(0.5f);
        game.Player.Press(Key.R);
        var dino = game.Do(() => Player.followingDino!);
        game.Run(8);
        var place = game.Do(() => Camera.Main!.ToViewport(dino.Object.Position + Vector3.UnitY * 2));
        Assert.True(place is { X: > 0.05f and < 0.95f, Y: > 0 and < 1, Z: > 0 }, $"It waits outside the picture, at {place}");
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: not null, isInTransition: false }, 5));
    }

    [Fact]
    public void Whoever_rides_up_to_an_animal_that_shall_be_tamed_gets_off_with_the_main_button()
    {
        var animal = Wild(12);
        game.Do(() => animal.IsTameQuestDino = true);
        Ride();
        Assert.Equal("dismount", game.Do(() => Button.actionIconSprite.sprite));
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Run(0.5f);
        Assert.Equal("gas_canister_A", game.Do(() => Button.actionIconSprite.sprite));
    }

    [Fact]
    public void A_blow_that_is_asked_for_during_another_follows_it()
    {
        Wild(8);
        Ride();
        game.Do(() => Player.CurrentBattleEntity.Stamina = 1);
        int blows = 0;
        game.Do(() => Player.CurrentBattleEntity.AbilityComplete += () => blows++);
        game.Player.Press(Key.Space);
        game.Run(0.3f);
        game.Player.Press(Key.Space);
        game.Run(6);
        Assert.Equal(2, blows);
    }
}
