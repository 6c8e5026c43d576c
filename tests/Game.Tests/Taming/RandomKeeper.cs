namespace PexloGames.Tests;

/// <summary>A rich player who only cares for his dinosaurs and does everything at any time. The same seed plays the same game.</summary>
sealed class RandomKeeper : IDisposable
{
    static readonly string[] areas = [SceneNames.BASE_SCENE, SceneNames.BASE_SCENE, SceneNames.JUNGLE_SCENE];

    readonly string saves = Directory.CreateTempSubdirectory("keeper").FullName;
    readonly Dice dice;
    readonly (string Name, Action Do)[] deeds;
    GameHost game;
    int owned;

    public RandomKeeper(int seed)
    {
        dice = new(seed);
        deeds =
        [
            ("buys for gems", () => Note(Shop.AttemptPremiumPurchase(AnyKind, 1 + dice.Roll(3)))),
            ("buys for silver", () => Note(Shop.AttemptPlebianPurchase(AnyKind, 1))),
            ("hatches", Hatch), ("catches", Catch), ("catches", Catch), ("answers", Answer),
            ("sells", () => With(Bodies, dino => owned -= DinoSellHandler.Instance!.SellDino(dino) ? 1 : 0)),
            ("builds", Build), ("builds", Build), ("enlarges", () => With(Homes.builtHabitats, home => Craft(home.NextLevel))),
            ("lets workers finish", () => With([.. Objects.All<TimeDelay>().Where(static wait => wait.DescriptionTerm != "PenDinoTimeDelay")], static wait => wait.SkipTimer())),
            ("sells a habitat", () => With(Homes.builtHabitatsInScene, DinoSellHandler.Instance!.SellHabitat)),
            ("takes from the pen", () => With(PenManager.Instance!.pen?.Dinos ?? [], static dino => Homes.TryMoveToHabitat(dino))),
            ("rides out", () => With(Homes.GetAllInhabitants(), dino => Homes.MoveOutOfHabitat(dino.FacilityEntityID, Game.LocalRider!, progressQuest: false, playAsWild: dice.Roll(3) == 0))),
            ("rides out of a habitat", () => With([.. Bodies.Where(static dino => dino.dinoPositionStatus == Dino.DinoPositionStatus.isInHabitat)], RideOut)),
            ("gets off", static () => Game.LocalRider!.DismountInstant()), ("climbs down", ClimbDown), ("closes a popup", static () => MainSceneUIManager.Instance!.CurrentPopup?.Hide()),
            ("sends home", () => With([.. Bodies.Where(static dino => dino.OutOfHabitat)], Homes.ReturnToHabitat)),
            ("feeds", () => With(All, dino => dino.experienceBasedLeveller.AddXP(dice.Roll(2000)))),
            ("teaches", () => With([.. Objects.All<BattleEntity>().Where(static body => body.Dino?.dinoBlueprint is PlayerDino && body.AbilityPoints > 0)], Teach)),
            ("lets evolve", () => With(All, static dino => dino.Evolve(1))),
            ("hurts", () => With(Homes.GetAllInhabitants(), dino => dino.CurrentHealth = 1 + dice.Roll((int)dino.Stats.TotalHealth))),
            ("looks into the index", () => With(Homes.GetAllInhabitants(), static dino => DinoIndexViewParent.instance!.ShowDinoInIndexView(dino))),
            ("closes the index", static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow)),
            ("travels", () => SceneLoader.PrepareAndLoadNewScene(new(dice.OneOf(areas)), RoomType.Normal)),
        ];
        game = GameHost.InBase(saves: saves);
        game.Do(() =>
        {
            var cheats = DevConsole.Instance!;
            cheats.AddGems(50_000);
            cheats.AddSilver(500_000);
            cheats.AddResources(5000);
            owned = All.Count;
        });
    }

    /// <summary>What he did, for whoever has to find out why.</summary>
    public List<string> Deeds { get; } = [];

    static HabitatManager Homes => HabitatManager.Instance;
    static DinoPurchaseHandler Shop => Objects.First<DinoPurchaseHandler>()!;
    static List<Dino> Bodies => [.. Objects.All<Dino>().Where(static dino => dino.dinoBlueprint is PlayerDino && dino.Object.GetAbove<Interface>() is null)];
    static IEnumerable<(string Home, PlayerDino Dino)> Registered => GameManager.Instance!.facilityManager.FacilityByFacilityID.Values
        .SelectMany(static facility => facility.EntitySlotDataLists.SelectMany((slot, number) => slot.Select(entry => (facility.FacilityID + number, (PlayerDino)entry.OccupyingEntity))));
    static List<PlayerDino> All => [.. Registered.Select(static entry => entry.Dino)];

    CharacterData AnyKind => dice.OneOf(CharacterDataContainer.allDinosList);

    public void Act()
    {
        if (dice.Roll(25) == 0)
        {
            StartAgain();
            return;
        }
        var (name, deed) = dice.OneOf(deeds);
        Deeds.Add(name);
        game.Do(deed);
        game.Frames(1 + dice.Roll(40));
        Together.RunUntil(() => game.Do(static () => !SceneLoader.loadingScene && Game.LocalRider is { isInTransition: false }), game);
        game.Do(LookAround);
    }

    /// <summary>He closes the game at any moment and opens it again.</summary>
    public void StartAgain()
    {
        Deeds.Add("starts again");
        string[] before = game.Do(Belongings);
        game.Dispose();
        game = new GameHost(saves: saves);
        game.Do(static () => Scenes.Load(SceneNames.INIT_SCENE));
        Together.RunUntil(() => game.Do(static () => EnvironmentSceneChanger.instance?.PlayerIsInBaseScene() == true && !SceneLoader.loadingScene), game);
        Assert.Equal(before, game.Do(Belongings));
        game.Do(LookAround);
    }

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    void LookAround()
    {
        Assert.Equal(owned, Registered.Count());
        Assert.Equal(owned, All.DistinctBy(static dino => dino.FacilityEntityID).Count());
        for (int slot = 0; slot < Homes.numBuildableHabitatNodes; slot++)
            if (Homes.habitatFacility.HasEntitiesAtSlot(slot)) Assert.All(Homes.GetHabitatData(slot)!.Characters, dino => Assert.Equal(Homes.GetHabitatData(slot)!.habitatClass, dino.characterData.GetHabitatForChar()));

        var bodies = Bodies.ConvertAll(static body => (PlayerDino)body.dinoBlueprint!);
        Assert.Equal(bodies.Distinct(), bodies);
        Assert.Empty(bodies.Except(All));
        if (Homes.habitatNodesParent is not null) Assert.Equal(owned, bodies.Count);
    }

    static string[] Belongings() =>
    [
        $"{SupplyContainer.Instance.Gold.Amount} silver, {SupplyContainer.Instance.Gems.Amount} gems",
        .. Homes.buildableHabitatNodeDatas.Select(static node => $"{node.habitatNodeID}: {node.nodeStatus} {Homes.GetHabitatData(node.habitatNodeID)?.habitatClass} {Homes.GetHabitatData(node.habitatNodeID)?.habitatLevel}"),
        .. Registered.OrderBy(static entry => entry.Dino.FacilityEntityID).Select(static entry => $"{entry.Dino.FacilityEntityID}: {entry.Dino.characterData.AssetName} in {entry.Home}, "
            + $"level {entry.Dino.Level} ({entry.Dino.experienceBasedLeveller.XP}), evolution {entry.Dino.CurrentEvolutionLevel}, health {DefaultBattleable.WholeHealth(entry.Dino.CurrentHealth)}, "
            + string.Join(" ", Abilities(entry.Dino).Select(ability => entry.Dino.LevelOf(ability.Key)))),
    ];

    static IEnumerable<AbilityBase> Abilities(PlayerDino dino) => [.. dino.characterData.dinoClass.Spells, .. dino.characterData.dinoClass.Talents];

    void With<T>(IReadOnlyList<T> all, Action<T> deed)
    {
        if (all.Count > 0) deed(dice.OneOf(all));
    }

    void Note(bool hasCome) => owned += hasCome ? 1 : 0;

    void Hatch()
    {
        var kind = AnyKind;
        if (Homes.RoomFor(kind) == Room.None) return;

        DinoPurchaseHandler.UnlockAndAddDino(kind, 1);
        owned++;
    }

    void Catch()
    {
        if (Game.CurrentMountedDino is not null || TamingStateMachine.instance is not { IsRunning: false } taming) return;

        var wild = Keeping.Wild((CharacterDataList.DinosaurIDs)AnyKind.ID, 1 + dice.Roll(9));
        taming.StartTamingProccess(DinoSpawner.SpawnAIDino(wild, null, Game.LocalRider!.Object.Position, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false));
        if (!taming.IsRunning) return;

        taming.GoToState(TamingStateName.Success);
        owned++;
    }

    static void ClimbDown()
    {
        if (Time.Scale > 0 && !Game.LocalRider!.PlayingAsDino) Game.LocalRider.Dismount();
    }

    void Answer()
    {
        if (TamingStateMachine.instance is not { IsRunning: true, SuccessState.successPopup: var question }) return;

        var answer = dice.OneOf([question.sellButton, question.sendToPenButton, question.sendToHabitatButton]);
        if (answer.Clicks.Count == 0) return;
        if (answer == question.sellButton) owned--;
        answer.Clicks.Run();
    }

    void Build()
    {
        With([.. Objects.All<BuildableHabitatNode>()], static node => Homes.lastSelectedBuildableHabitatNode = node);
        Craft(CraftingData.Instance!.Recipes.GetHabitatRecipe(dice.OneOf(Enum.GetValues<HabitatClass>())));
    }

    static void Craft(CraftingRecipe? recipe)
    {
        var crafting = Objects.First<CraftingController>()!;
        if (recipe is not null && crafting.CheckIfCanCraft(recipe)) crafting.Craft(recipe, null);
    }

    void RideOut(Dino dino) => Homes.MoveOutOfHabitat(dino, Homes.GetHabitatWithID(dino.habitatID)!, playAsWild: false);

    void Teach(BattleEntity body)
    {
        var (ability, before) = (dice.OneOf([.. body.AllNonBasicAbilities()]), body.AbilityPoints);
        ability.LevelUp();
        Assert.Equal(before - 1, body.AbilityPoints);
    }
}
