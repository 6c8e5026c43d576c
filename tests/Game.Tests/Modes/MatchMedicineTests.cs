using PexloGames.Abilities;

namespace PexloGames.Tests;

/// <summary>What matches do with the health and the medicine of the player's dinosaurs.</summary>
public sealed class MatchMedicineTests : IDisposable
{
    readonly Match match = new();

    public void Dispose() => match.Dispose();

    static CraftableItem Medicine => DinoHealer.Medicines[0];

    /// <summary>Gives a dose on the page of a dinosaur, which shows a model of it. Returns the health that it brought, and what was used up.</summary>
    static (bool Heals, int Used) Dose(GameHost game, PlayerDino patient) => game.Do(() =>
    {
        var model = DinoSpawner.SpawnUIDisplayDino(patient, keepBattleEntity: true);
        if (model.battleEntity is { IsInitialised: false } fighter) fighter.Initialize(patient, model, null, showOverlay: false);
        var (health, had) = (patient.CurrentHealth, Medicine.Amount);
        DinoHealer.Instance!.HealDino(model, Medicine);
        Objects.DestroyNow(model.Object);
        return (patient.CurrentHealth > health, had - Medicine.Amount);
    });

    [Theory]
    [InlineData(RoomType.Normal, true)]
    [InlineData(RoomType.TeamPvP, true)]
    [InlineData(RoomType.Survival, false)]
    public void A_dose_is_only_used_up_if_it_heals_and_whoever_may_fight_waits_for_the_next(RoomType mode, bool mayHaveMedicine)
    {
        var ann = match.NewPlayer("Ann");
        var home = ann.Do(() => Keeping.Give("Trex"));
        if (mode != RoomType.Normal) match.Travel(ann, mode);
        match.Run(1);
        var ridden = ann.Do(() =>
        {
            Medicine.AddSupplyWithMaxLimit(10, 10);
            home.CurrentHealth = 10;
            var played = (PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!;
            played.CurrentHealth = 10;
            return played;
        });

        Assert.Equal((mayHaveMedicine, mayHaveMedicine ? 1 : 0), Dose(ann, ridden));
        ann.Do(() => ridden.CurrentHealth = 10);
        Assert.Equal((false, 0), Dose(ann, ridden)); // too soon
        Assert.Equal((true, 1), Dose(ann, home));
        ann.Do(() => home.CurrentHealth = 10);
        Assert.Equal((true, 1), Dose(ann, home)); // it rests, and gets as much as it needs
        match.Run(10.5f);
        ann.Do(() => ridden.CurrentHealth = 10); // a match that begins heals everybody
        Assert.Equal((mayHaveMedicine, mayHaveMedicine ? 1 : 0), Dose(ann, ridden));
    }

    [Fact]
    public void Who_has_no_medicine_left_reads_so_and_fights_on()
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.TeamPvP);
        match.Run(1);
        var before = ann.Do(static () =>
        {
            foreach (var medicine in DinoHealer.Medicines) medicine.Amount = 0;
            Game.CurrentMountedDino!.dinoBlueprint!.CurrentHealth = 10;
            DinoHealer.Instance!.HealDino(Game.CurrentMountedDino, Medicine);
            return MainSceneUIManager.Instance!.CurrentPopup;
        });
        match.Run(1);
        ann.Do(() => Assert.Same(before, MainSceneUIManager.Instance!.CurrentPopup));
        Assert.StartsWith("You have none of these medkits left", ann.Told);
    }

    [Fact]
    public void The_signs_of_the_valley_rest_while_he_fights_for_his_life()
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.Survival, SceneNames.BASE_SCENE);
        match.Run(12);
        var sign = ann.Do(static () =>
        {
            var flag = Objects.First<FacilityBuildNodeUIManager>()!.Object;
            Objects.Destroy(flag.Get<DisableBasedOnQuest>());
            flag.Get<UIFollowDistance>()!.target = Game.CurrentMountedDino!.Object;
            return flag.Get<UIFollowDistance>()!;
        });
        match.Run(0.5f);
        Assert.False(sign.IsVisible);

        ann.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        match.Run(1);
        ann.Do(static () => Assert.False(DinoIndexViewParent.instance!.dinoPreviewer.sellButton.ActiveSelf));
        ann.Do(static () => // nor does he build for whom he buys in the shop
        {
            var meadow = CraftingData.Instance!.Recipes.GetHabitatRecipe(HabitatClass.A)!;
            meadow.UnlockIncludingPrereqs();
            Assert.Null(Objects.First<CraftingUI>()!.ShowUIIfRecipeVisible(meadow.ID, null, null));
        });
    }

    [Fact]
    public void Dinosaurs_at_home_recover_also_while_the_player_fights_beside_them()
    {
        var ann = match.NewPlayer("Ann");
        var home = ann.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3);
            return Keeping.Give("Trex");
        });
        ann.Do(() => home.CurrentHealth = 100);
        match.Travel(ann, RoomType.TeamPvP, SceneNames.BASE_SCENE);
        match.Run(31);
        float recovered = ann.Do(() => home.CurrentHealth);
        Assert.InRange(recovered, 100 + HPRegen.PerTime(home.Stats.TotalHealth, 30), home.Stats.TotalHealth);
        match.Travel(ann, RoomType.Normal, SceneNames.BASE_SCENE);
        Assert.True(ann.Do(() => home.CurrentHealth) >= recovered);
    }

    [Fact]
    public void Nobody_is_helped_in_a_match_by_those_who_stayed_at_home()
    {
        var ann = match.NewPlayer("Ann");
        var home = ann.Do(() => Keeping.Give("TriceratopsA"));
        match.Travel(ann, RoomType.Survival, SceneNames.BASE_SCENE);
        ann.Do(() =>
        {
            var nurse = HabitatManager.Instance.GetDinoFromHabitat(home.FacilityEntityID)!.battleEntity!;
            nurse.GetAbility<Nurture>()!.BaseLevel = 20; // reaches everywhere in the valley
            Game.LocalDinoBattleEntity!.SetHP(100);
        });
        match.Run(11);
        Assert.Equal(100, ann.Do(static () => Game.LocalDinoBattleEntity!.GetHP()));
    }
}
