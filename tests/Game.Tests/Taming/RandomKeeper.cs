namespace PexloGames.Tests;

/// <summary>A rich player who only cares for his dinosaurs, rides them, flies, fights and does everything at any time. The same seed plays the same game.</summary>
sealed class RandomKeeper : IDisposable
{
    /// <summary>The first so many of them he can do in a match, too.</summary>
    const int deedsInMatches = 17;

    static readonly string[] areas = [SceneNames.BASE_SCENE, SceneNames.BASE_SCENE, SceneNames.JUNGLE_SCENE];
    static readonly Key[] keys = [Key.W, Key.A, Key.D, Key.Space, Key.Shift, Key.Control, Key.R, Key.R, Key.Escape];

    readonly TemporaryFolder saves = new();
    readonly ServiceHost service = new();
    readonly Dice dice;
    readonly (string Name, Action Do)[] deeds;
    readonly GameHost? friend;
    GameHost game;
    int owned;

    /// <param name="matchWithFriend">A friend begins with him there, and follows, fights and loses his connection at any time. Each sees the other as he is.</param>
    public RandomKeeper(int seed, RoomType? matchWithFriend = null)
    {
        dice = new(seed);
        deeds =
        [
            ("steers", Steer), ("steers", Steer), ("steers", Steer), ("is struck", () => Strike(Game.LocalRider!.CurrentBattleEntity)),
                ("strikes", () => With(Foes, Strike)),
            ("travels", () => Travel(RoomType.Normal)), ("goes to a match", () => Travel(dice.OneOf([RoomType.TeamPvP, RoomType.Survival]))),
            ("is struck", () => Strike(Game.LocalRider!.CurrentBattleEntity)), ("meets his friend", () =>
            {
                if (friend?.Do(static () => Game.LocalRider?.Object.Position) is { } there) Game.LocalRider!.joyPawn.MoveTo(there + 5 * Vector3.UnitX);
            }),
            ("casts", () => UIManager.OnAbilityCast(dice.Roll(3))), ("casts", () => UIManager.OnAbilityCast(dice.Roll(3))),
            ("takes medicine", static () => Objects.First<DinoMedkitUI>()?.medkitButton.Click()),
            ("presses R", static () => OwnMount.GetOnOrOff()),
            ("changes sides", static () =>
            {
                if (TeamPvPManager.Instance is { } match && match.GetCanLocalPlayerChangeTeams()) match.OnTeamSwapButtonPressed();
            }),
            ("looks into the index", () => With(Homes.GetAllInhabitants(), static dino => DinoIndexViewParent.instance!.ShowDinoInIndexView(dino))),
            ("goes back", static () => Look(ViewNames.Follow)),
            ("puts the window aside", static () =>
            {
                App.Pause(true);
                App.Pause(false);
            }),

            ("flies off", FlyOff), ("flies off", FlyOff), ("meets an enemy", MeetEnemy),
            ("sees a film", static () => GameManager.Instance!.cutsceneSequenceManager.PerformLookAtSequence(Game.LocalRider!.Object, Game.LocalRider)),
            ("listens", static () => DialogueManager.Instance!.PlayOrQueueConversation(
                new Conversation { dialogueLines = [new DialogueLine { speaker = Assets.Load<Character>("story/people/Mara")!, text = "Hello" }] }, canSkip: true)),
            ("stops listening", static () => DialogueManager.Instance!.StopConversationInstant()),
            ("begins to tame", () =>
            {
                if (Game.CurrentMountedDino is null && TamingStateMachine.instance is { IsRunning: false } taming) taming.StartTamingProccess(Meet());
            }),
            ("buys for gems", () => Note(Shop.AttemptPremiumPurchase(AnyKind, 1 + dice.Roll(3)))),
            ("buys for silver", () => Note(Shop.AttemptPlebianPurchase(AnyKind, 1))),
            ("hatches", Hatch), ("catches", Catch), ("catches", Catch), ("answers", Answer),
            ("sells", () => With(Bodies, dino => owned -= DinoSellHandler.Instance!.SellDino(dino) ? 1 : 0)),
            ("builds", Build), ("builds", Build), ("enlarges", () => With(Homes.builtHabitats, home => Craft(home.NextLevel))),
            ("lets workers finish", () => With([.. Objects.All<TimeDelay>().Where(static wait => wait.DescriptionTerm != "PenDinoTimeDelay")],
                static wait => wait.SkipTimer())),
            ("sells a habitat", () => With(Homes.builtHabitatsInScene, DinoSellHandler.Instance!.SellHabitat)),
            ("takes from the pen", () => With(PenManager.Instance!.pen?.Dinos ?? [], static dino => Homes.TryMoveToHabitat(dino))),
            ("rides out", () => With(Homes.GetAllInhabitants(),
                dino => Homes.MoveOutOfHabitat(dino.FacilityEntityID, Game.LocalRider!, progressQuest: false, playAsWild: dice.Roll(3) == 0))),
            ("rides out of a habitat", () => With([.. Bodies.Where(static dino => dino.dinoPositionStatus == Dino.DinoPositionStatus.isInHabitat)], RideOut)),
            ("gets off", static () => Game.LocalRider!.DismountInstant()), ("climbs down", ClimbDown),
            ("sends home", () => With([.. Bodies.Where(static dino => dino.OutOfHabitat)], Homes.ReturnToHabitat)),
            ("feeds", () => With(All, dino => dino.experienceBasedLeveller.AddXP(dice.Roll(2000)))),
            ("teaches", () => With([.. Objects.All<BattleEntity>().Where(static body => body.Dino?.dinoBlueprint is PlayerDino && body.AbilityPoints > 0)],
                Teach)),
            ("lets evolve", () => With(All, static dino => dino.Evolve(1))),
            ("hurts", () => With(Homes.GetAllInhabitants(), dino => dino.CurrentHealth = 1 + dice.Roll((int)dino.Stats.TotalHealth))),
            ("looks from above", static () => Look(ViewNames.Main)),
            ("speaks another language", () =>
            {
                MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings);
                Languages.Set(dice.OneOf(Languages.All));
            }),
            ("plays as his dinosaur", static () =>
            {
                if (Game.CurrentMountedDino is { } ridden && Game.LocalRider is { isInTransition: false, PlayingAsDino: false } rider) rider.BecomeDinoInstant(ridden);
            }),
        ];
        if (matchWithFriend is not null) friend = GameHost.InBase(service, "Finn", withHerds: true);
        game = GameHost.InBase(service, saves: saves, withHerds: true);
        game.Do(() =>
        {
            var cheats = DevConsole.Instance!;
            cheats.AddGems(50_000);
            cheats.AddSilver(500_000);
            cheats.AddResources(5000);
            foreach (var canister in CraftingData.Instance!.CraftingResourcesAndCraftables.tamingItems) canister.AddSupply(5000, updateLabels: true);
        });
        if (matchWithFriend is { } play) BeginMatch(play);
        owned = game.Do(static () => All.Count);
    }

    /// <summary>What he did, for whoever has to find out why.</summary>
    public List<string> Deeds { get; } = [];

    static HabitatManager Homes => HabitatManager.Instance;
    static DinoPurchaseHandler Shop => Objects.First<DinoPurchaseHandler>()!;
    static List<Dino> Bodies => [.. Objects.All<Dino>().Where(static dino => dino.dinoBlueprint is PlayerDino && dino.Object.GetAbove<Interface>() is null)];
    static List<BattleEntity> Foes =>
        [.. Objects.All<BattleEntity>().Where(static body => body is { InCombat: true, Dead: false, IsLocalEntity: true }
        && body != Game.LocalRider!.CurrentBattleEntity)];
    static IEnumerable<(string Home, PlayerDino Dino)> Registered => GameManager.Instance!.facilityManager.FacilityByFacilityID.Values
        .SelectMany(static facility => facility.EntitySlotDataLists.SelectMany((slot, number) => slot.Select(entry => (facility.FacilityID + number,
            (PlayerDino)entry.OccupyingEntity))));
    static List<PlayerDino> All => [.. Registered.Select(static entry => entry.Dino)];

    CharacterData AnyKind => dice.OneOf(CharacterDataContainer.allDinosList);

    GameHost[] Games => friend is null ? [game] : [game, friend];

    public void Act()
    {
        if (friend is not null && dice.Roll(3) == 0) ActOfFriend(friend);
        if (dice.Roll(25) == 0)
        {
            StartAgain();
            return;
        }
        for (int atOnce = dice.OneOf([1, 1, 2, 3]); atOnce > 0; atOnce--)
        {
            var (name, deed) = deeds[dice.Roll(game.Do(static () => NetworkRoomInfo.IsStoryRoom) ? deeds.Length : deedsInMatches)];
            Deeds.Add(atOnce > 1 ? name + ", and at once" : name);
            if (game.Do(static () => !SceneLoader.loadingScene)) game.Do(deed);
            if (atOnce > 1) Together.Run(dice.Roll(3) * Time.FrameSeconds, Games);
        }
        Together.Run((1 + dice.Roll(40)) * Time.FrameSeconds, Games);
        Together.RunUntil(() => game.Do(static () => !SceneLoader.loadingScene), Games);
        game.Do(LookAround);
        var wrong = Signs.StillWrong(WhatIsWrong, seconds => Together.Run(seconds, Games));
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
        if (dice.Roll(8) == 0) GoOn();
    }

    Dictionary<string, string> WhatIsWrong()
    {
        var wrong = game.Do(Signs.Wrong);
        if (friend is null) return wrong;

        Signs.AddQuarrel(game, friend, wrong);
        Signs.AddQuarrel(friend, game, wrong);
        return wrong;
    }

    void BeginMatch(RoomType play)
    {
        foreach (var one in Games)
            one.Do(() =>
            {
                Keeping.Give("Trex").Ride();
                SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), play);
            });
        Together.RunUntil(() => Games.All(static one => one.Do(static () => !SceneLoader.loadingScene)), Games);
    }

    void ActOfFriend(GameHost friend)
    {
        string deed = dice.OneOf(["follows", "follows", "follows", "rides", "is struck", "casts", "casts", "loses his connection", "has it again", "has it again",
            "does not look"]);
        Deeds.Add("    his friend " + deed);
        if (deed == "follows")
        {
            var (area, play) = game.Do(static () => (Scenes.Active.Path, NetworkRoomInfo.RoomType));
            friend.Do(() =>
            {
                if (SceneLoader.loadingScene || Scenes.Active.Path == area && NetworkRoomInfo.RoomType == play) return;
                if (play != RoomType.Normal && Game.CurrentMountedDino is null) HabitatManager.Instance.GetAllInhabitants()[0].Ride();
                SceneLoader.PrepareAndLoadNewScene(new(area), play);
            });
        }
        else if (deed == "rides") friend.Do(static () =>
        {
            if (Game.CurrentMountedDino is null) HabitatManager.Instance.GetAllInhabitants()[0].Ride();
            else if (NetworkRoomInfo.IsStoryRoom) Game.LocalRider!.DismountInstant();
        });
        else if (deed == "is struck") friend.Do(() => Strike(Game.LocalRider!.CurrentBattleEntity));
        else if (deed == "casts") friend.Do(() => UIManager.OnAbilityCast(dice.Roll(3)));
        else if (deed == "does not look") Together.Run(12, game);
        else friend.Line.IsPulled = deed == "loses his connection";
    }

    /// <summary>He can always go where he wants, or he reads why not.</summary>
    void GoOn()
    {
        Deeds.Add("goes on");
        game.Do(static () => Array.ForEach(keys, static key => Input.Set(key, false)));
        var from = game.Do(static () => Game.LocalRider!.Object.Position);
        for (int second = 0; second < 40; second++)
        {
            game.Do(() => Input.Set(keys[second % 3], true));
            Together.Run(1, Games);
            game.Do(() => Input.Set(keys[second % 3], false));
            if (game.Do(static () => MainSceneUIManager.Instance is { CurrentView: MenuView })) game.Player.Press(Key.Escape);
            if (game.Do(() => MainSceneUIManager.Instance!.CurrentPopup is not null || Vector3.Distance(from, Game.LocalRider!.Object.Position) > 1)) return;
        }
        Assert.Fail("He does not get away: " + game.Do(RandomPlayer.Hindrance));
    }

    /// <summary>He closes the game at any moment and opens it again.</summary>
    public void StartAgain()
    {
        Deeds.Add("starts again");
        string[] before = game.Do(Belongings);
        game.Dispose();
        game = new GameHost(saves: saves, service: service);
        game.Do(static () => Scenes.Load(SceneNames.INIT_SCENE));
        game.RunUntilHome();
        Assert.Equal(before, game.Do(Belongings));
        game.Do(LookAround);
    }

    public void Dispose()
    {
        game.Dispose();
        friend?.Dispose();
        service.Dispose();
        saves.Dispose();
    }

    /// <summary>Nobody can change the view while he tames.</summary>
    static void Look(ViewNames view)
    {
        if (TamingStateMachine.instance is not { IsRunning: true }) MainSceneUIManager.Instance!.ChangeView(view);
    }

    void LookAround()
    {
        Assert.Equal(owned, Registered.Count());
        Assert.Equal(owned, All.DistinctBy(static dino => dino.FacilityEntityID).Count());
        for (int slot = 0; slot < Homes.numBuildableHabitatNodes; slot++)
            if (Homes.habitatFacility.HasEntitiesAtSlot(slot))
                Assert.All(Homes.GetHabitatData(slot)!.Characters,
                    dino => Assert.Equal(Homes.GetHabitatData(slot)!.habitatClass, dino.characterData.GetHabitatForChar()));

        var bodies = Bodies.ConvertAll(static body => (PlayerDino)body.dinoBlueprint!);
        Assert.Equal(bodies.Distinct(), bodies);
        Assert.Empty(bodies.Except(All));
        if (Homes.habitatNodesParent is not null) Assert.Equal(owned, bodies.Count);
    }

    static string[] Belongings() =>
    [
        $"{SupplyContainer.Instance.Gold.Amount} silver, {SupplyContainer.Instance.Gems.Amount} gems",
        .. Homes.buildableHabitatNodeDatas.Select(static node => $"{node.habitatNodeID}: {node.nodeStatus} {Homes.GetHabitatData(node.habitatNodeID)?.habitatClass} {Homes.GetHabitatData(node.habitatNodeID)?.habitatLevel}"),
        .. Registered.OrderBy(static entry => entry.Dino.FacilityEntityID)
            .Select(static entry => $"{entry.Dino.FacilityEntityID}: {entry.Dino.characterData.AssetName} in {entry.Home}, "
            + $"level {entry.Dino.Level} ({entry.Dino.experienceBasedLeveller.XP}), evolution {entry.Dino.CurrentEvolutionLevel}, health {HealthAtHome(entry.Dino)}, "
            + string.Join(" ", Abilities(entry.Dino).Select(ability => entry.Dino.LevelOf(ability.Key)))),
    ];

    /// <summary>Matches do not count, and who was defeated comes home with some.</summary>
    static int HealthAtHome(PlayerDino dino) =>
        DefaultBattleable.WholeHealth(PvPHealthBank.StoryHealthOf(dino) is > 0 and var health
        ? health : BattleEntity.healthAfterStoryDeath * dino.Stats.TotalHealth);

    static IEnumerable<AbilityBase> Abilities(PlayerDino dino) => [.. dino.characterData.dinoClass.Spells, .. dino.characterData.dinoClass.Talents];

    void With<T>(IReadOnlyList<T> all, Action<T> deed)
    {
        if (all.Count > 0) deed(dice.OneOf(all));
    }

    void Steer()
    {
        var key = dice.OneOf(keys);
        Input.Set(key, !Input.IsHeld(key));
    }

    /// <summary>In a match it was the other player.</summary>
    void Strike(BattleEntity struck) => struck.ApplyDamage(BattleEntity.All.FirstOrDefault(one => !one.IsLocalEntity && one.IsEnemy(struck)) ?? struck,
        struck.GetMaxHP() * dice.OneOf([0.3f, 2]));

    void Travel(RoomType play)
    {
        if (play == RoomType.Normal) SceneLoader.PrepareAndLoadNewScene(new(dice.OneOf(areas)), play);
        else if (Game.CurrentMountedDino is not null) SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), play);
    }

    void FlyOff()
    {
        if (Game.CurrentMountedDino is not { canFly: true })
            With([.. Homes.GetAllInhabitants().Where(static dino => dino.characterData.canFlyAtEvolution[dino.CurrentEvolutionLevel - 1])],
                static dino => dino.Ride());
        Input.Set(Key.Shift, true);
    }

    void MeetEnemy() => Meet().AI!.StartAttacking(Game.LocalRider!, showCutscene: false);

    Dino Meet() => DinoSpawner.SpawnAIDino(Keeping.Wild((CharacterDataList.DinosaurIDs)AnyKind.ID, 1 + dice.Roll(9)), null, Game.LocalRider!.Object.Position,
        Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);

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

        taming.StartTamingProccess(Meet());
        if (!taming.IsRunning) return;

        taming.SuccessState.Keep(taming.dino!);
        taming.GoToState(TamingStateName.Success);
        owned++;
    }

    static void ClimbDown()
    {
        if (Time.Scale > 0 && !Game.LocalRider!.PlayingAsDino) Game.LocalRider.Dismount();
    }

    void Answer()
    {
        if (TamingStateMachine.instance is not { IsRunning: true, SuccessState.successPopup: var question } taming
            || taming.GetActiveState() != (int)TamingStateName.Success) return;

        var answer = dice.OneOf([question.sellButton, question.sendToPenButton, question.sendToHabitatButton]);
        if (answer.Clicks.Count == 0) return;
        var asked = Objects.All<SystemDialogPopup>().ToHashSet();
        answer.Clicks.Run();
        if (answer != question.sellButton || Objects.All<SystemDialogPopup>().LastOrDefault() is not { } sure || asked.Contains(sure)) return; // his task needs it

        owned--;
        sure.GetAcceptButtonTransform()!.Get<Button>()!.Clicks.Run();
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
        var ability = dice.OneOf([.. body.AllNonBasicAbilities()]);
        int before = body.AbilityPoints;
        ability.LevelUp();
        Assert.Equal(before - 1, body.AbilityPoints);
    }
}
