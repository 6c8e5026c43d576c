namespace PexloGames.Tests;

/// <summary>Whatever the player uses to ask for it, the same thing happens: the big button, a spell and a click agree.</summary>
public sealed class DeedTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();

    public void Dispose() => game.Dispose();

    static Rider Player => Game.LocalRider!;

    [Theory]
    [InlineData("wild", "on foot", Deed.Tame)]
    [InlineData("wild", "on foot in a fight", Deed.None)]
    [InlineData("wild", "in the saddle", Deed.Strike)]
    [InlineData("wild", "in a fight", Deed.Strike)]
    [InlineData("wild", "in the air", Deed.None)]
    [InlineData("to be tamed", "on foot", Deed.Tame)]
    [InlineData("to be tamed", "in the saddle", Deed.GetOff)]
    [InlineData("to be tamed", "in a fight", Deed.GetOff)]
    [InlineData("to be fought", "on foot", Deed.None)]
    [InlineData("to be fought", "in the saddle", Deed.Strike)]
    [InlineData("left over from a task", "on foot", Deed.Tame)]
    [InlineData("left over from a task", "in the saddle", Deed.Strike)]
    [InlineData("ridden by somebody", "on foot", Deed.None)]
    [InlineData("ridden by somebody", "in the saddle", Deed.Strike)]
    [InlineData("his own", "on foot", Deed.None)]
    [InlineData("dead", "in the saddle", Deed.None)]
    public void Button_spell_and_click_agree(string what, string how, Deed deed)
    {
        if (!how.StartsWith("on foot", StringComparison.Ordinal)) Ride(how == "in the air" ? "PteranodonA" : "TriceratopsA");
        var animal = Put(what);
        if (how == "in the air")
        {
            game.Player.Hold(Key.Shift, 2);
            game.Do(() => animal.Object.Position = Player.Object.Position + Player.riderAnim.Object.Forward * 8 + Player.riderAnim.Object.Right * 5);
        }
        if (how.EndsWith("in a fight", StringComparison.Ordinal)) game.Do(static () => Player.CurrentBattleEntity.SetInCombat(true));
        game.Run(0.7f);
        Assert.Equal(deed, game.Do(() => animal.Object.Get<TargettableDino>()!.DeedFor(Player)));

        string offered = game.Do(() => Player.riderTargettingController.currentTargettable is { } target && target.Transform == animal.Object ? target.ActionSprite : "");
        Assert.Equal(deed switch { Deed.Strike => "ability_attack", Deed.Tame => "gas_canister_A", Deed.GetOff => "dismount", _ => "" }, offered);

        float health = game.Do(() => animal.battleEntity!.CurrentHealth);
        game.Do(static () => Player.PerformAbilityAtIndex(Math.Max(0, Player.MountedDino?.battleEntity?.Spells.ToList().FindIndex(static spell => spell.CastType == CastType.Target) ?? 0)));
        Assert.Equal(deed == Deed.Strike, game.Do(static () => Player.targetActionAI.HasTarget));
        game.Do(static () =>
        {
            Player.targetActionAI.Cancel();
            LockOnController.Instance!.LockOffTarget();
            Tell.Nothing();
        });

        var at = game.Do(() => GameCamera.Instance.Camera.ToScreen(animal.Object.Position + Vector3.UnitY * 1.5f));
        game.Player.Tap(new(at.X, at.Y));
        game.Frames(1);
        Assert.Equal(deed == Deed.Strike, game.Do(static () => Player.lockedOn));
        Assert.Equal(health, game.Do(() => animal.battleEntity!.CurrentHealth));
        if (deed != Deed.None) return;

        string told = game.Told;
        game.Do(Tell.Nothing);
        game.Run(0.5f);
        game.Player.Press(Key.Space);
        if (told == "") told = how == "on foot" ? "Nothing is near enough for that" : "No enemy is near enough for that"; // a key without a button always answers
        Assert.Equal(told, game.Told);
    }

    [Fact]
    public void Who_gets_off_can_tame_the_one_that_he_has_locked_on()
    {
        Ride("TriceratopsA");
        var animal = Put("wild");
        game.Run(0.7f);
        var at = game.Do(() => GameCamera.Instance.Camera.ToScreen(animal.Object.Position + Vector3.UnitY * 1.5f));
        game.Player.Tap(new(at.X, at.Y));
        game.Frames(1);
        Assert.True(game.Do(static () => Player.lockedOn));

        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider is { MountedDino: null, isInTransition: false }, 6));
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(static () => TamingStateMachine.instance!.IsRunning, 2));
    }

    [Fact]
    public void A_locked_spell_says_when_it_can_be_learnt()
    {
        Ride("TriceratopsA", level: 1);
        game.Do(static () =>
        {
            Player.MountedDino!.battleEntity!.Spells[0].BaseLevel = 0;
            UIManager.OnAbilityCast(0);
        });
        Assert.Equal("Your Triceratops learns this at level 6", game.Told);
    }

    void Ride(string kind, int level = 20)
    {
        game.Do(() =>
        {
            var mount = DinoSpawner.SpawnOnline(new PlayerDino(Keeping.Wild(kind, level)), Player, Player.Object.Position, Player.riderAnim.Object.Rotation);
            foreach (var spell in mount.battleEntity!.Spells) spell.BaseLevel = 1;
            Player.MountInstant(mount);
        });
        game.Run(1);
    }

    Dino Put(string what)
    {
        var dino = game.Do(() =>
        {
            var from = Player.riderAnim.Object;
            Navigation.Sample(from.Position + from.Forward * 9 + from.Right * 5, out var place, 10);
            var put = DinoSpawner.SpawnAIDino(what == "his own" ? new PlayerDino(Keeping.Wild("StegosaurusA", 3)) : Keeping.Wild("StegosaurusA", 3), null, place, Quaternion.Identity,
                true, isOwnedByPlayer: false);
            (put.IsTameQuestDino, put.IsBattleQuestDino, put.NPCRidden) = (what == "to be tamed", what == "to be fought", what == "ridden by somebody");
            if (what == "left over from a task")
            {
                put.IsTameQuestDino = true;
                put.QuestForDino = StorySteps.Groups.First().QuestObjectives[0];
                put.QuestForDino.Progress = put.QuestForDino.requiredProgress;
            }
            return put;
        });
        game.Frames(2); // then it would begin to walk about
        game.Do(dino.DisableDinoAI);
        if (what == "dead") game.Do(() => dino.battleEntity!.ApplyDamage(Player.CurrentBattleEntity, 1e6f));
        return dino;
    }
}
