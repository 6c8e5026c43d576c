using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class ActionBarTests
{
    /// <summary>Something that can be acted on. A dinosaur is struck when the button is let go.</summary>
    sealed class Thing : Component, ITargettable
    {
        public readonly List<string> Done = [];
        public string ActionSprite { get; set; } = "img_water";
        public bool IsTargettable => true;
        public bool IsTargetted => true;
        public Action? TargettableActionOnPressed => Press;
        public bool UseSmallSprite => false;
        public Action? OnTargetLost { get; set; }
        public bool greyOutButton { get; set; }
        public int PriorityIndex => 0;
        public Vector3 TargetPosition => Object.Position;
        public bool RequiresFacing => false;
        public SceneObject Transform => Object;
        public void Target(SceneObject targeter) { }
        public void EndTargetting() { }
        public bool CanTarget(SceneObject targetter) => true;
        public Deed DeedFor(Rider by) => ActionSprite switch { "ability_attack" => Deed.Strike, "img_water" => Deed.Drink, _ => Deed.Use };

        void Press()
        {
            Done.Add("press");
            if (ActionSprite != "ability_attack") return;

            var button = ActionUI.instance!.mainActionButton;
            button.doOnPressReleasedAction = true;
            button.actionOnPressReleased = () => Done.Add(button.HasButtonPressBeenChargedFully ? "heavy blow" : "blow");
        }
    }

    static (InterfaceHost Screen, BattleEntity Ridden) Ride(float stamina = 0.5f)
    {
        var screen = new InterfaceHost("""
            "Actions": { "template": "ui/hud/ActionBar" }
            """);
        var ridden = screen.Game.Do(() =>
        {
            var kind = Assets.Load<CharacterData>("species/TriceratopsA")!;
            var dino = DinoSpawner.SpawnAIDino(DinoBlueprint.CreateDinoBlueprint(kind, 12, 1, -1, true), null, default, Quaternion.Identity, true,
                isOwnedByPlayer: true);
            LocalPlayer.Enter().mountingController.OnBecomeDino(dino);
            dino.battleEntity!.Stamina = stamina;
            return dino.battleEntity;
        });
        screen.Game.Frames(2);
        return (screen, ridden);
    }

    static Thing Offer(InterfaceHost screen, string picture)
    {
        var target = screen.Game.Do(() =>
        {
            var thing = new SceneObject("Thing").Add<Thing>();
            thing.ActionSprite = picture;
            ActionUI.instance!.Show();
            ActionUI.instance.SetActionToMainActionButton(thing);
            return thing;
        });
        screen.Game.Run(0.5f);
        return target;
    }

    [Fact]
    public void A_page_that_covers_the_button_does_not_let_go_the_blow()
    {
        var (screen, _) = Ride();
        using var game = screen;
        var target = Offer(screen, "ability_attack");
        screen.Do(() => Input.Set(Key.Space, true));
        screen.Game.Run(0.3f);
        screen.Do(() => ActionUI.instance!.mainActionButton.Object.ActiveSelf = false);
        screen.Game.Run(0.3f);
        Assert.Equal(["press"], target.Done);
    }

    [Theory]
    [InlineData("ability_attack", false, "press, press, blow")]
    [InlineData("ability_attack", true, "press, press, blow")]
    [InlineData("img_water", false, "press")] // only whoever fights can be in such a hurry
    [InlineData("img_water", true, "press")]
    public void Who_holds_the_button_through_a_film_goes_on_striking(string picture, bool withMouse, string expected)
    {
        var (screen, _) = Ride();
        using var game = screen;
        var target = Offer(screen, picture);
        Hold(true);
        screen.Game.Run(0.3f);
        screen.Do(() => ActionUI.instance!.mainActionButton.Object.ActiveSelf = false);
        screen.Game.Run(1);
        screen.Do(() => ActionUI.instance!.mainActionButton.Object.ActiveSelf = true);
        screen.Game.Run(0.3f);
        Hold(false);
        screen.Game.Run(0.7f);
        Assert.Equal(expected, string.Join(", ", target.Done));

        void Hold(bool isDown) => screen.Do(() =>
        {
            var button = ActionUI.instance!.mainActionButton.Object;
            if (withMouse) Input.SetPointer(button.GetAbove<Interface>()!.ToScreen(button.Position), isDown);
            else Input.Set(Key.Space, isDown);
        });
    }

    [Theory]
    [InlineData("img_water", 0.5f, 1.2f, "press, press, press")]
    [InlineData("ability_attack", 0.5f, 0.2f, "press, blow")]
    [InlineData("ability_attack", 0.5f, 2.3f, "press, press, press, press, press, heavy blow")]
    [InlineData("ability_attack", 0.3f, 1.8f, "press, press, press, press, blow")]
    [InlineData("ability_attack", 0.3f, 4.3f, "press, press, press, press, blow, press, press, press, blow")]
    public void Holding_the_button_repeats_or_charges(string picture, float stamina, float seconds, string expected)
    {
        var (screen, _) = Ride(stamina);
        using var game = screen;
        var target = Offer(screen, picture);
        screen.Game.Player.Hold(Key.Space, seconds);
        screen.Game.Frames(2);
        Assert.Equal(expected, string.Join(", ", target.Done));
    }

    [Fact]
    public void Who_holds_the_button_before_he_may_charge_strikes_lightly()
    {
        var (screen, _) = Ride();
        using var game = screen;
        var target = Offer(screen, "ability_attack");
        screen.Do(() => ActionUI.instance!.mainActionButton.chargeFillSprite!.Object.ActiveSelf = false); // as in the first fight, until a lesson explains it
        screen.Game.Player.Hold(Key.Space, 4.3f);
        screen.Game.Frames(2);
        Assert.Equal(["blow", "blow"], target.Done.Where(static deed => deed != "press").Take(2));
        Assert.DoesNotContain("heavy blow", target.Done);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_charge_that_is_complete_during_a_block_is_a_heavy_blow_after_it(bool letsGoEarly)
    {
        var (screen, ridden) = Ride(stamina: 1);
        using var game = screen;
        var target = Offer(screen, "ability_attack");
        screen.Do(() => Input.Set(Key.Space, true));
        screen.Game.Run(1.6f);
        screen.Do(() => ridden.UseAbility(ridden.GetAbility<Block>()!, ridden));
        screen.Game.Run(0.7f);
        screen.Do(() => Input.Set(Key.Space, !letsGoEarly));
        screen.Game.Run(0.2f);
        Assert.DoesNotContain(target.Done, static deed => deed.EndsWith("blow")); // it would be lost
        screen.Game.Run(1.3f);
        Assert.Equal("heavy blow", target.Done.FirstOrDefault(static deed => deed.EndsWith("blow")));
        screen.Do(() => Input.Set(Key.Space, false));
    }

    [Fact]
    public void Who_holds_the_button_before_the_last_blow_is_over_charges_as_well()
    {
        var (screen, _) = Ride();
        using var game = screen;
        var target = Offer(screen, "ability_attack");
        screen.Game.Player.Press(Key.Space);
        screen.Game.Player.Hold(Key.Space, 2.8f);
        Assert.Equal("heavy blow", target.Done[^1]);
    }

    [Fact]
    public void Who_wanted_to_strike_again_does_nothing_to_what_has_come_in_between()
    {
        var (screen, _) = Ride();
        using var game = screen;
        Offer(screen, "ability_attack");
        screen.Game.Player.Press(Key.Space);
        screen.Do(() => Input.Set(Key.Space, true));
        screen.Game.Frames(2);
        var water = Offer(screen, "img_water");
        screen.Game.Run(1);
        Assert.Empty(water.Done);
    }

    [Fact]
    public void Comes_with_a_target_and_goes_without()
    {
        var (screen, _) = Ride();
        using var game = screen;
        screen.Game.Run(0.5f);
        Assert.Equal((0, false), Look());

        screen.Do(() =>
        {
            ActionUI.instance!.Show();
            ActionUI.instance.SetActionToMainActionButton(new SceneObject("Thing").Add<Thing>());
        });
        screen.Game.Run(1);
        Assert.Equal((1, true), Look());

        screen.Do(() =>
        {
            ActionUI.instance!.ClearMainAction();
            ActionUI.instance.Hide();
        });
        screen.Game.Run(1);
        Assert.Equal((0, false), Look());

        (float, bool) Look() => screen.Game.Do(() =>
        {
            var bar = ActionUI.instance!;
            return (bar.displayToggle!.Object.Get<Widget>()!.alpha, bar.mainActionButton.actionIconSprite.sprite == "img_water");
        });
    }

    [Fact]
    public void A_button_that_is_leaving_turns_round_for_a_new_target()
    {
        var (screen, _) = Ride();
        using var game = screen;
        var (bar, thing) = screen.Game.Do(() => (ActionUI.instance!, new SceneObject("Thing").Add<Thing>()));
        screen.Do(bar.Show);
        screen.Do(() => bar.SetActionToMainActionButton(thing));
        screen.Game.Run(1);
        screen.Do(bar.ClearMainAction);
        screen.Game.Run(0.1f);
        screen.Do(() => bar.SetActionToMainActionButton(thing));
        screen.Game.Run(1);
        Assert.True(bar.actionButtonFoldout!.Showing);
    }

    [Fact]
    public void A_spell_shows_how_long_it_rests()
    {
        var (screen, _) = Ride();
        using var game = screen;
        var button = screen.Game.Do(() =>
        {
            var spell = new SceneObject("Spell").Add<Block>();
            spell.icon = "ability/Block";
            spell.BaseLevel = 1;
            spell.CurrentCooldown = spell.Cooldown / 4;
            ActionUI.instance!.abilityButtons[0].SetAbility(spell, true);
            return ActionUI.instance.abilityButtons[0];
        });
        screen.Game.Frames(1);
        Assert.Equal(("ability/Block", false, 0.25f), (button.iconTexture.sprite, button.lockIcon!.Enabled, button.cooldownSprite.GetCooldownPercent()));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)] // not learnt yet
    [InlineData(1, false, true)]
    public void A_spell_asked_for_during_a_blow_follows_it(int level, bool comes, bool falls = false)
    {
        using var game = GameHost.InBase();
        StorySteps.Ride(game, "StegosaurusA");
        var spell = game.Do(() =>
        {
            var mount = Game.LocalDinoBattleEntity!;
            mount.Spells[0].BaseLevel = level;
            var foe = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, 1), null, mount.Position + mount.Object.Forward * 6, Quaternion.Identity,
                worldPositionStays: true, isOwnedByPlayer: false).battleEntity!;
            mount.AddTargetter(foe.Object);
            return mount.Spells[0];
        });
        game.Run(1);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(static () => Game.LocalDinoBattleEntity!.IsProcessingAbility, 3));
        game.Player.Press(Key.Digit1);
        Assert.Equal(0, game.Do(() => spell.CurrentCooldown));

        if (falls) game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(null, 1e6f));
        game.Run(3);
        Assert.Equal(comes, game.Do(() => spell.CurrentCooldown > 0));
    }

    [Fact]
    public void Who_still_strikes_after_his_victory_is_not_told_that_nobody_is_there()
    {
        using var game = GameHost.InBase();
        StorySteps.Ride(game, "TriceratopsA");
        var foe = game.Do(static () =>
        {
            var foe = new SceneObject("Foe");
            Game.LocalDinoBattleEntity!.AddTargetter(foe);
            return foe;
        });
        game.Do(() => Game.LocalDinoBattleEntity!.RemoveTarget(foe));
        foreach (bool isTold in (bool[])[false, true])
        {
            game.Do(static () => Game.LocalRider!.PerformAbilityAtIndex(0));
            Assert.Equal(isTold, game.Do(static () => !Tell.IsSilent));
            game.Run(3);
        }
    }

    [Fact]
    public void Who_presses_during_a_film_and_holds_on_strikes_after_it()
    {
        using var game = GameHost.InBase();
        StorySteps.Ride(game, "StegosaurusA");
        game.Do(() =>
        {
            var mount = Game.LocalDinoBattleEntity!;
            var foe = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, 1), null, mount.Position + mount.Object.Forward * 6, Quaternion.Identity,
                worldPositionStays: true, isOwnedByPlayer: false).battleEntity!;
            foe.Dino!.IsBattleQuestDino = true; // one at peace is left alone
            mount.AddTargetter(foe.Object);
        });
        game.Run(1);
        game.Do(() => PlayerScreen.Instance!.ChangeView(ViewNames.Cutscene));
        game.Run(1);
        game.Do(() => Input.Set(Key.Space, true));
        game.Run(0.5f);
        game.Do(() => PlayerScreen.Instance!.ChangeView(ViewNames.Follow));
        Assert.True(game.Player.RunUntil(static () => ActionUI.instance!.mainActionButton.ButtonChargePercent > 0, 3));
    }

    [Fact]
    public void The_medicine_rests_for_its_time()
    {
        using var screen = new InterfaceHost("""
            "Medkit": { "template": "ui/hud/Medkit" }
            """);
        var medkit = screen.Get<DinoMedkitUI>("Medkit");
        int pressed = 0;
        screen.Do(() =>
        {
            medkit.OnbuttonPressed.Add(() => pressed++);
            medkit.StartCooldownTimer();
        });
        screen.Game.Player.Press(Key.Digit4);
        screen.Game.Run(7.4f);
        Assert.Equal((1, false, 0.3f), (pressed, IsReady(), MathF.Round(medkit.cooldownSprite.GetCooldownPercent(), 1)));
        screen.Game.Run(2.6f);
        Assert.Equal((true, 0f), (IsReady(), medkit.cooldownSprite.GetCooldownPercent()));

        bool IsReady() => screen.Game.Do(medkit.IsCooldownOver);
    }
}
