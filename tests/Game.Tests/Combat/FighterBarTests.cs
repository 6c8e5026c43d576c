namespace PexloGames.Tests;

public class FighterBarTests
{
    /// <summary>A wild Triceratops of level 12 in front of the player.</summary>
    static (InterfaceHost Screen, BattleEntity Fighter) Meet(Action? before = null)
    {
        var screen = new InterfaceHost("");
        var fighter = screen.Game.Do(() =>
        {
            LocalPlayer.Enter();
            before?.Invoke();
            var kind = Assets.Load<CharacterData>("species/TriceratopsA")!;
            return DinoSpawner.SpawnAIDino(DinoBlueprint.CreateDinoBlueprint(kind, 12, 1, -1, true), null, new(0, -5, 12), Quaternion.Identity, true,
                isOwnedByPlayer: false).battleEntity!;
        });
        screen.Game.Frames(3);
        return (screen, fighter);
    }

    static Label[] Flying(bool alsoIdle = false) =>
        [.. Objects.Named("Interface")!.GetAllBelow<Label>(alsoIdle).Where(label => label.Object.Name == "FloatingLabel")];

    [Fact]
    public void Shows_also_what_a_page_does_to_its_health()
    {
        var (screen, fighter) = Meet();
        using var _ = screen;
        screen.Do(() => fighter.Dino!.dinoBlueprint!.CurrentHealth /= 2);
        Assert.Equal(0.5f, screen.Game.Do(() => fighter.Overlay.BarPercent), 0.01f);
    }

    [Fact]
    public void Says_who_it_is_and_what_happens_to_it()
    {
        var (screen, fighter) = Meet();
        using var _ = screen;
        var bar = fighter.Overlay;
        screen.Do(() =>
        {
            Languages.Set("Deutsch");
            Languages.Set("English");
            Assert.Equal(("Triceratops", "LVL 12", 1f), (bar.characterNameLabel.text, bar.levelLabel.text, bar.BarPercent));

            float total = fighter.Stats.TotalHealth;
            fighter.UpdateCurrentHealth(total - 20);
            fighter.UpdateCurrentHealth(total - 5);
            Assert.Equal(["-20", "+15"], Flying().Select(label => label.text));
            Assert.Distinct(Flying().Select(label => label.Object.LocalPosition.Y));

            fighter.UpdateCurrentHealth(total * 0.5f);
            Assert.Equal((bar.medColor, false), (bar.barFill.Colour, bar.warningIcon!.Enabled));
            fighter.UpdateCurrentHealth(total * 0.25f);
            Assert.Equal((bar.lowColor, true), (bar.barFill.Colour, bar.warningIcon!.Enabled));
        });

        screen.Game.Run(2.1f);
        screen.Do(() =>
        {
            Assert.Empty(Flying());
            bar.SpawnMessageOverlay("STUNNED", Colour.White, 1);
            Assert.Equal("STUNNED", Assert.Single(Flying()).text);
            Assert.Equal(4, Flying(alsoIdle: true).Length);
        });
    }

    [Fact]
    public void Nothing_flies_up_over_the_land_while_he_looks_from_above()
    {
        using var game = GameHost.InBase();
        StorySteps.Ride(game, "TriceratopsA");
        void Reflect() => game.Do(static () => Game.LocalDinoBattleEntity!.Overlay.SpawnMessageOverlay("REFLECTED", Colour.White, 1));
        bool IsSeen() => game.Do(static () => Objects.All<Label>().Any(static label => label is { Object.Name: "FloatingLabel", IsActive: true }));

        Reflect();
        Assert.True(IsSeen());
        game.Player.Press(Key.Q);
        for (int i = 0; i < 5; i++)
        {
            Assert.False(IsSeen());
            Reflect();
            game.Run(0.2f);
        }
        game.Player.Press(Key.Q);
        Reflect();
        Assert.True(IsSeen());
    }

    [Fact]
    public void Stamina_has_its_own_colour_again_if_a_block_fills_it_while_it_flashes()
    {
        using var game = GameHost.InBase();
        StorySteps.Ride(game, "TriceratopsA");
        var mount = game.Do(static () => Game.LocalDinoBattleEntity!);
        var fill = mount.Overlay.staminaBar!.fillSprite;
        var own = fill.Colour;
        game.Do(mount.Overlay.FlashStaminaBarRed);
        game.Run(0.5f);
        Assert.NotEqual(own, fill.Colour);
        game.Do(() => mount.Stamina = 1);
        game.Run(3);
        Assert.Equal(own, fill.Colour);
    }

    [Fact]
    public void After_a_match_it_has_the_name_of_its_kind_again()
    {
        var (screen, fighter) = Meet(static () => Assets.Load<CharacterData>("species/TriceratopsA")!.Name = "Dominus Rex");
        using var _ = screen;
        screen.Do(() =>
        {
            fighter.Overlay.SetAsPvPOverlay("Ann", 3);
            fighter.Overlay.SetDinoLabelAsSpeciesName(fighter.Dino!.species);
            Assert.Equal("Dominus Rex", fighter.Overlay.characterNameLabel.text);
        });
    }

    [Fact]
    public void No_number_flies_on_into_a_film()
    {
        var (screen, fighter) = Meet();
        using var _ = screen;
        var signs = screen.Game.Do(() => MainSceneUIManager.Instance!.uiOverlayDisplayer!);
        screen.Do(() =>
        {
            fighter.UpdateCurrentHealth(fighter.Stats.TotalHealth - 20);
            Assert.Single(Flying());
            UIOverlayDisplayer.Switch(fighter.Overlay.Object, false); // as of somebody who fell
            signs.HideUIOverlays();
        });
        screen.Game.Frames(2);
        screen.Do(() =>
        {
            Assert.Empty(Flying());
            fighter.UpdateCurrentHealth(fighter.Stats.TotalHealth - 40);
            Assert.Empty(Flying());

            fighter.Revive(1);
            (fighter.Object.ActiveSelf, fighter.Object.ActiveSelf) = (false, true); // it comes while he reads a page
            Assert.False(fighter.Overlay.Object.ActiveSelf);

            signs.ShowUIOverlays();
            fighter.UpdateCurrentHealth(fighter.Stats.TotalHealth - 60);
            Assert.Single(Flying());
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Counts_what_a_capture_takes_also_of_who_came_behind_a_menu(bool isCovered)
    {
        CraftableItem gas = null!;
        var (screen, fighter) = Meet(() =>
        {
            gas = new CraftableItem { spriteName = "gas_canister_B" };
            gas.Initialize(2);
            var rules = Objects.Create<TamingCaptureState>();
            rules.craftableContainer = new CraftableContainer { tamingItems = [gas] };
            Objects.Create<TamingStateMachine>().states[(int)TamingStateName.Capture] = rules;
            if (isCovered) MainSceneUIManager.Instance!.uiOverlayDisplayer!.HideUIOverlays();
        });
        using var _ = screen;
        screen.Do(() => MainSceneUIManager.Instance!.uiOverlayDisplayer!.ShowUIOverlays());
        screen.Do(() =>
        {
            var bar = fighter.Overlay;
            Assert.Equal(("gas_canister_B", "[FFB83DFF]2 / 4[-]", true),
                (bar.tamingSpriteIcon!.sprite, bar.requiredCannistersLabel!.text, bar.requiredCannistersLabel.Enabled));

            gas.AddSupply(5, true);
            Assert.Equal("[FFFFFFFF]4 / 4[-]", bar.requiredCannistersLabel.text);
        });
    }

    [Fact]
    public void What_was_spent_runs_after_the_strength()
    {
        var (screen, fighter) = Meet();
        using var _ = screen;
        var bar = fighter.Overlay.staminaBar!;
        screen.Do(() =>
        {
            Game.LocalRider!.mountingController.OnBecomeDino(fighter.Dino!);
            fighter.Stamina = 0.8f;
            bar.Initialize(fighter);
        });
        screen.Game.Frames(2);
        screen.Do(() => fighter.Stamina = 0.3f);
        screen.Game.Run(0.4f);
        Assert.Equal((0.3f, 0.8f), Shown());
        screen.Game.Run(1.2f);
        Assert.Equal((0.3f, 0.3f), Shown());
        screen.Do(static () => Game.LocalRider!.mountingController.OnBecomeDino(null!)); // he has got off
        screen.Game.Frames(2);
        Assert.False(bar.Object.ActiveSelf);

        (float, float) Shown() => (MathF.Round(bar.fillSprite.fillAmount, 1), MathF.Round(bar.delayFillSprite.fillAmount, 1));
    }
}
