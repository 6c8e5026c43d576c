namespace PexloGames.Tests;

/// <summary>An impatient player who reads nothing: he clicks whatever he can reach and presses any key, at any moment. The same seed plays the same game.</summary>
sealed class RandomPlayer : IDisposable
{
    static readonly Key[] keys = [Key.Space, Key.Space, Key.Escape, Key.Enter, Key.R, Key.C, Key.M, Key.K, Key.V, Key.Q, Key.E, Key.Tab, Key.Digit1, Key.Digit2,
        Key.Digit3, Key.Digit4];
    static readonly Key[] heldKeys = [Key.W, Key.W, Key.A, Key.S, Key.D, Key.Shift, Key.Control, Key.Space, Key.Digit3];
    static readonly string[] areas = [SceneNames.BASE_SCENE, SceneNames.BASE_SCENE, SceneNames.JUNGLE_SCENE, SceneNames.SNOW_SCENE];
    static readonly int[] pausesInFrames = [0, 0, 1, 3, 10, 20, 30, 45, 90];

    readonly TemporaryFolder saves = new();
    readonly Dictionary<string, int> clicks = [];
    readonly Clock clock = new();
    readonly HashSet<string> complainedOf = [];
    readonly ServiceHost? service;
    readonly Dice dice;
    bool prefersOutside;

    /// <param name="rank">0 has never played. Others have dinosaurs, gems and goods.</param>
    public RandomPlayer(int seed, int rank, ServiceHost? service = null)
    {
        dice = new(seed);
        this.service = service;
        if (rank > 0)
        {
            using var earlier = GameHost.InBase(service, "Rexa " + seed, saves);
            earlier.Do(() => BecomeRich(rank));
        }
        Start();
    }

    public GameHost Host { get; private set; } = null!;

    /// <summary>Whose game goes on beside his.</summary>
    public RandomPlayer? Other { get; set; }

    /// <summary>What he did, for whoever has to find out why.</summary>
    public List<string> Deeds { get; } = [];

    /// <summary>What he read, heard or saw that was not so.</summary>
    public List<string> Complaints { get; } = [];

    static MainSceneUIManager? Ui => MainSceneUIManager.Instance.Alive();
    static bool HasArrived => Game.LocalRider is not null && !SceneLoader.loadingScene && LoadingScreenController.Instance is not { IsShowing: true };
    static bool IsOutside => HasArrived && Ui is { CurrentViewName: ViewNames.Follow, CurrentPopup: null } && Game.LocalRider!.joyPawn.CanMove;

    /// <summary>One deed, and a pause that is mostly too short.</summary>
    public void Act()
    {
        if (Roll(25) == 0) prefersOutside = Roll(3) > 0;
        bool staysOutside = prefersOutside && Host.Do(static () => IsOutside); // else he would spend his life in the menu
        switch (staysOutside ? 42 + Roll(64) : Roll(106))
        {
            case < 4 when prefersOutside: Hold(Key.Escape, frames: 1); break;
            case < 48: Click(WidgetsInReach); break;
            case < 60: Click(ThingsInSight); break;
            case < 73: Hold(OneOf(keys), frames: 1); break;
            case < 80: Hold(OneOf(heldKeys), frames: 10 + Roll(120)); break;
            case < 85: Toggle(OneOf(heldKeys)); break;
            case < 87: Drag(); break;
            case < 88: OneOf<Action>([Write, Write, ResizeWindow, LookAway, LoseConnection])(); break;
            case < 89: PutClockForward(); break;
            case < 90: Wait(5 * Time.FramesPerSecond); break;
            case < 94: Host.Do(ChangeSomething); break;
            case < 95:
                Deeds.Add("does two things at once");
                Host.Do(() =>
                {
                    ChangeSomething();
                    if (Roll(2) == 0) ChangeSomething();
                    else TakeShortcut();
                });
                break;
            default: Host.Do(TakeShortcut); break;
        }
        Wait(OneOf(pausesInFrames));
        LookAround();
    }

    /// <summary>He lets go of everything, closes what is open and waits. What keeps him from playing on after that, or null.</summary>
    public string? CalmDown()
    {
        Deeds.Add("calms down");
        Host.Line.IsPulled = false;
        Host.Do(static () => Array.ForEach(heldKeys, static key => Input.Set(key, false)));
        for (int second = 0; second < 90; second++)
        {
            Wait(Time.FramesPerSecond);
            if (Host.Do(Hindrance) is null) return null;

            if (Host.Do(static () => HasArrived && !IsOutside) && second % 2 == 0) Hold(Key.Escape, frames: 1);
            else if (second > 6) Click(WidgetsInReach); // a question that wants an answer, a lesson that wants a click
            if (second > 12 && second % 3 == 0) Hold(OneOf([Key.Space, Key.Digit3]), frames: 1);
        }
        return Host.Do(Hindrance);
    }

    /// <summary>He closes the window and opens it again. What he had before and what he has then.</summary>
    public (string[] Before, string[] After) StartAgain()
    {
        Deeds.Add("starts again");
        string[] before = Host.Do(Belongings);
        clock.Ahead += TimeSpan.FromSeconds(Host.Do(static () => Time.RealSinceStart));
        try
        {
            Host.Dispose();
        }
        finally
        {
            Start();
        }
        if (before.Length > 0) Together.RunUntil(() => Host.Do(static () => HasBelongings), Hosts);
        return (before, Host.Do(Belongings));
    }

    public void Wait(int frames) => Together.Run(frames * Time.FrameSeconds, Hosts);

    public void Dispose()
    {
        Host.Dispose();
        saves.Dispose();
    }

    GameHost[] Hosts => Other is null ? [Host] : [Host, Other.Host];

    void Start()
    {
        Host = new GameHost(saves: saves, service: service);
        Host.Do(() =>
        {
            Platform.Host = clock;
            Chance.Seed(Roll(int.MaxValue));
            Scenes.Load("Bootstrap");
        });
    }

    void BecomeRich(int rank)
    {
        var cheats = DevConsole.Instance!;
        cheats.SetLevel(rank);
        cheats.SetQuest(1 + Roll(6));
        cheats.AddGems(5000);
        cheats.AddSilver(200_000);
        cheats.AddFood(50_000);
        cheats.AddResources(200);
        for (int i = 0; i < rank; i++)
        {
            var kind = i == 0 ? Keeping.Kind(CharacterDataList.DinosaurIDs.PterandonB) : OneOf(CharacterDataContainer.allDinosList);
            if (HabitatManager.Instance.AddDino(kind, 1 + Roll(3)).dinoBlueprint is not PlayerDino dino) continue;

            dino.LevelUp(dino.CurrentLevelCap - dino.Level - Roll(2));
            dino.SetIsSaddled(Roll(4) > 0);
        }
    }

    void LookAround()
    {
        foreach (var (what, how) in Signs.StillWrong(WhatIsWrong, seconds => Wait(seconds * Time.FramesPerSecond))) Complain(what, how);
    }

    Dictionary<string, string> WhatIsWrong()
    {
        var wrong = Host.Do(Signs.Wrong);
        if (Other is not null)
        {
            Signs.AddQuarrel(Host, Other.Host, wrong);
            Signs.AddQuarrel(Other.Host, Host, wrong);
        }
        foreach (string known in complainedOf) wrong.Remove(known);
        return wrong;
    }

    void Complain(string what, string how)
    {
        if (!complainedOf.Add(what)) return;

        Complaints.Add($"{what}: {how}");
        Deeds.Add($"    complains: {what}: {how}");
    }

    // Hands

    /// <summary>Rather what he has not tried yet, and sometimes twice.</summary>
    void Click(Func<List<(string Path, Vector2 At)>> find)
    {
        if (Host.Do(find) is not [_, ..] targets) return;

        var (path, at) = Enumerable.Range(0, 3).Select(_ => OneOf(targets)).MinBy(target => clicks.GetValueOrDefault(target.Path));
        clicks[path] = clicks.GetValueOrDefault(path) + 1;
        if (Roll(2) == 0 && Host.Do(() => IsButtonOnPage(at)))
        {
            WaitForAnswer(path, at);
            return;
        }
        for (int left = Roll(4) == 0 ? 2 : 1; left > 0; left--)
        {
            Deeds.Add("clicks " + path);
            Point(at, down: true);
            Point(at, down: false);
            Wait(Roll(6));
        }
    }

    void WaitForAnswer(string path, Vector2 at)
    {
        Deeds.Add("clicks and looks at " + path);
        Point(at, down: false);
        string before = Host.Do(PageInSight);
        Point(at, down: true);
        Point(at, down: false);
        for (int frames = 0; Host.Do(PageInSight) == before; frames++)
        {
            if (frames == Time.FramesPerSecond)
            {
                Complain("Nothing answers a click on " + path, "");
                return;
            }
            Wait(1);
        }
    }

    /// <summary>In the world something always moves, so no answer can be told from that.</summary>
    static bool IsButtonOnPage(Vector2 at) => Ui is { CurrentPopup: not null } or { CurrentView: MenuView } && Pointer.At(at)?.Get<Button>() is { Enabled: true };

    static string PageInSight() => string.Join("\n", Objects.All<Widget>().Select(static one =>
        $"{one.Object.Name} {one.Object.LocalPosition} {one.Object.LocalScale} {one.alpha} {one.Colour} "
        + one switch { Label label => label.text, Sprite sprite => $"{sprite.sprite} {sprite.fillAmount}", _ => "" }));

    static List<(string, Vector2)> WidgetsInReach() =>
        [.. from collider in Objects.All<WidgetCollider>()
            where collider.Enabled && collider.Object.GetAbove<Interface>() is not null
            let at = collider.Object.GetAbove<Interface>()!.ToScreen(collider.Object.PointToWorld(new(collider.centre, 0)))
            where IsOnScreen(at) && Pointer.At(at) == collider.Object
            select (collider.Object.Path, at)];

    static List<(string, Vector2)> ThingsInSight() => Camera.Main.Alive() is not { } camera ? [] :
        [.. from thing in Objects.All<IRaycastInteractable>().Cast<Component>().Concat(Objects.All<ITargettable>().OfType<Component>())
            let seen = camera.ToScreen(thing.Object.Get<Collider>()?.Bounds.Centre ?? thing.Object.Position)
            where seen.Z is > 0 and < 150 && IsOnScreen(new(seen.X, seen.Y))
            select (thing.Object.Path, new Vector2(seen.X, seen.Y))];

    static bool IsOnScreen(Vector2 at) => new Rect(0, 0, Screen.Width, Screen.Height).Contains(at);

    void Point(Vector2 at, bool down)
    {
        Host.Do(() => Input.SetPointer(at, down));
        Wait(1);
    }

    void Drag()
    {
        Vector2 from = new(Roll(1280), Roll(720)), to = new(Roll(1280), Roll(720));
        Deeds.Add($"drags from {from} to {to}");
        for (int step = 0; step <= 10; step++) Point(Vector2.Lerp(from, to, step / 10f), down: step < 10);
        Host.Do(() => Input.TurnWheel(Roll(7) - 3));
    }

    void Hold(Key key, int frames)
    {
        Deeds.Add($"holds {key} for {frames} frames");
        Host.Do(() => Input.Set(key, true));
        Wait(frames);
        Host.Do(() => Input.Set(key, false));
        Wait(1);
    }

    void Toggle(Key key) => Host.Do(() =>
    {
        Deeds.Add($"{(Input.IsHeld(key) ? "lets go of" : "keeps holding")} {key}");
        Input.Set(key, !Input.IsHeld(key));
    });

    void Write()
    {
        string text = OneOf(["Hello", " ", "[b][FF0000]", "{0} {[x]}", "Größe 恐竜 🦖", new('W', 300)]);
        Deeds.Add("types " + text);
        Host.Do(() => Input.Type(text));
    }

    void ResizeWindow()
    {
        var (width, height) = OneOf([(1280, 720), (1024, 768), (2560, 1080)]);
        Deeds.Add($"makes the window {width} by {height}");
        Host.Do(() => Screen.Resize(width, height));
    }

    void LookAway()
    {
        Deeds.Add("puts the window aside");
        Host.Do(static () => App.Pause(true));
        Host.Do(static () => App.Pause(false));
    }

    void LoseConnection()
    {
        Host.Line.IsPulled = !Host.Line.IsPulled;
        Deeds.Add(Host.Line.IsPulled ? "loses the connection" : "has a connection again");
    }

    // What would take him too long

    void PutClockForward()
    {
        int minutes = OneOf([1, 10, 60, 24 * 60]);
        Deeds.Add($"lets {minutes} minutes pass");
        clock.Ahead += TimeSpan.FromMinutes(minutes);
    }

    void TakeShortcut()
    {
        if (!IsOutside || Game.LocalRider!.isInTransition) return;

        var story = OversightModel.Instance.StoryQuestController;
        var quest = NetworkRoomInfo.IsStoryRoom ? story.GetCurrentQuestObjective() : null;
        switch (Roll(14))
        {
            case < 2: GoBeside([.. Objects.All<Dino>().Select(static dino => dino.Object)]); break;
            case < 3:
                GoBeside([.. Objects.All<IRaycastInteractable>().Cast<Component>().Concat(Objects.All<CraftingResource>())
                .Select(static thing => thing.Object)]); break;
            case < 5:
                GoBeside([.. Objects.All<Collider>().Select(static collider => collider.Object)
                .Where(thing => story.QuestObjectiveSpawner?.GetQuestForGameObject(thing) is not null)]); break;
            case < 6 when quest is not (null or DummyEndQuest):
                Deeds.Add("finishes " + quest.AssetName);
                story.QuestsModel!.CheckQuantityMet(quest, quest.requiredProgress);
                break;
            case < 8 when Objects.All<Dino>().Where(IsFoe).MinBy(DistanceTo) is { battleEntity: { } foe } near && DistanceTo(near) < 30:
                var own = Game.LocalRider.CurrentBattleEntity;
                var (winner, loser) = Roll(3) > 0 && foe.IsLocalEntity ? (own, foe) : (foe, own);
                Deeds.Add($"{winner.Object.Name} beats {loser.Object.Name}");
                loser.ApplyDamage(winner, 100_000);
                break;
            case 10 or 11 when NetworkRoomInfo.IsStoryRoom && Navigation.Sample(Game.LocalRider.Object.Position + 6 * Vector3.UnitZ, out var ground, 3):
                var wild = Keeping.Wild(OneOf([CharacterDataList.DinosaurIDs.TriceratopsA, CharacterDataList.DinosaurIDs.VelociraptorA]), level: 1 + Roll(8));
                var met = DinoSpawner.SpawnAIDino(wild, null, ground, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
                Deeds.Add("meets " + met.Object.Name);
                if (Game.CurrentMountedDino is null) TamingStateMachine.instance!.StartTamingProccess(met);
                break;
            case 12 or 13 when NetworkRoomInfo.IsStoryRoom && Game.CurrentMountedDino is null
                && HabitatManager.Instance.GetAllRideableInhabitants() is [_, ..] saddled:
                var chosen = OneOf(saddled);
                Deeds.Add("rides out on " + chosen.characterData.AssetName);
                HabitatManager.Instance.MoveOutOfHabitat(chosen.FacilityEntityID, Game.LocalRider, progressQuest: true, playAsWild: false);
                break;
            case 8 or 9 when Other?.Host.Do(static () => HasArrived
                ? (Scenes.Active.Path, NetworkRoomInfo.RoomType, Game.LocalRider!.Object.Position) : default) is ({ } there, var played, var place)
                && Roll(3) > 0:
                Deeds.Add($"follows the other to {there} for {played}");
                if (there == Scenes.Active.Path && played == NetworkRoomInfo.RoomType) GoBeside(place);
                else if (Game.CurrentMountedDino is not null) SceneLoader.PrepareAndLoadNewScene(new(there), played);
                break;
            case 9 when !Game.InBattleTutorial():
                string area = OneOf(areas);
                var play = area != SceneNames.BASE_SCENE && Game.CurrentMountedDino is not null
                    ? OneOf([RoomType.Normal, RoomType.Survival, RoomType.TeamPvP]) : RoomType.Normal;
                Deeds.Add($"travels to {area} for {play}");
                SceneLoader.PrepareAndLoadNewScene(new(area), play);
                break;
        }

        static bool IsFoe(Dino dino) =>
            NetworkRoomInfo.IsStoryRoom ? dino is { AI.Enabled: true, IsTameQuestDino: false, dinoBlueprint: not (null or PlayerDino) }
            : dino != Game.CurrentMountedDino;
        static float DistanceTo(Dino dino) => Vector3.Distance(dino.Object.Position, Game.LocalRider!.Object.Position);
    }

    /// <summary>What he could do on one of the pages.</summary>
    void ChangeSomething()
    {
        if (!HasArrived || !HasBelongings || !PlayerScreen.IsWorldInSight && (Ui!.CurrentPopup is not null || Objects.First<EggShopObject>() is null)) return;

        var own = HabitatManager.Instance.GetAllInhabitants();
        var one = own.Count > 0 ? OneOf(own) : null;
        switch (Roll(13))
        {
            case 0:
                Ui!.ChangeView(ViewNames.Settings);
                Languages.Set(OneOf(Languages.All));
                Deeds.Add("speaks " + Languages.Present);
                break;
            case 1:
                int quality = Roll(Quality.Names.Count);
                Deeds.Add("chooses quality " + quality);
                GraphicsManager.ChangeQualityLevel(quality);
                break;
            case 2 or 3 when Ui!.CurrentViewName is ViewNames.Follow or ViewNames.Main && Game.IsPlayerAtHome:
                Deeds.Add("looks from above or from behind");
                Ui.ChangeView(Ui.CurrentViewName == ViewNames.Follow ? ViewNames.Main : ViewNames.Follow);
                break;
            case 4 when one is not null:
                Deeds.Add("lets evolve " + one.characterData.AssetName);
                one.Evolve(1);
                break;
            case 5 when one is not null:
                Deeds.Add("feeds " + one.characterData.AssetName);
                one.experienceBasedLeveller.AddXP(Roll(2000));
                break;
            case 6 when one is not null && one.CurrentBattleEntity is not { IsDead: true }:
                Deeds.Add($"has wounds on {one.characterData.AssetName}");
                one.CurrentHealth = 1 + Roll((int)one.Stats.TotalHealth);
                break;
            case 7 when Objects.All<Dino>().Where(static dino => dino.dinoBlueprint is PlayerDino && !PlayerScreen.IsOnPage(dino.Object)).ToArray() is [_, ..] bodies:
                var sold = OneOf(bodies);
                Deeds.Add($"sells {sold.characterData.AssetName}: {DinoSellHandler.Instance!.SellDino(sold)}");
                break;
            case 8 when !Game.InBattleTutorial():
                Deeds.Add("looks at the eggs");
                Objects.First<ShopUI>()?.ShowPage(ShopPageType.Eggs, clearPreviousPopup: false, null, 1);
                break;
            case 9 when Objects.All<EggShopObject>().ToArray() is [_, ..] eggs:
                Deeds.Add("buys an egg");
                OneOf(eggs).BuyEgg();
                break;
            case 10 when Game.CurrentMountedDino is { } ridden && IsOutside && !Game.LocalRider!.isInTransition && !Game.LocalRider.PlayingAsDino:
                Deeds.Add("plays as his dinosaur");
                Game.LocalRider.BecomeDinoInstant(ridden);
                break;
            case 11 when TeamPvPManager.Instance is { } match && match.GetCanLocalPlayerChangeTeams():
                Deeds.Add("changes sides");
                match.OnTeamSwapButtonPressed();
                break;
            case 12 when service is not null && IsOutside && Roll(3) == 0:
                Deeds.Add("goes online or offline");
                MenuSwitches.SwitchOfflinePreference();
                break;
        }
    }

    void GoBeside(SceneObject[] things)
    {
        if (things.Length == 0) return;

        var thing = OneOf(things);
        Deeds.Add("goes to " + thing.Path);
        GoBeside(thing.Position);
    }

    static void GoBeside(Vector3 point)
    {
        if (Game.LocalRider!.joyPawn.isFlying || !Navigation.Sample(point - 5 * Vector3.UnitZ, out var ground, 6)) return;

        var place = new SceneObject("Place") { Position = ground };
        PlayerSpawner.instance!.MovePlayerToPosition(place);
        Objects.Destroy(place);
    }

    // Eyes

    internal static string? Hindrance()
    {
        if (!HasArrived) return "he has not arrived, in " + Scenes.Active.Name;
        if (Ui!.CurrentPopup is { } popup) return popup.Object.Path + " stays open";
        if (Ui.CurrentViewName != ViewNames.Follow) return "the view stays " + Ui.CurrentViewName;
        if (Game.LocalRider!.CurrentBattleEntity.Dead) return "he stays dead";
        if (Time.Scale != 1) return "time runs at " + Time.Scale;
        if (Game.LocalRider.isInTransition) return "he is half in the saddle";
        if (Game.LocalRider.joyPawn is not { CanMove: true, MovementDisabledByTutorial: false, Enabled: true }) return "he cannot move";
        if (Game.LocalRider.joyPawn is { isFlying: false, moveMode: var way } && way != (Game.CurrentMountedDino is null ? MoveMode.Directional : MoveMode.Tank))
            return "he steers as in " + way;
        if (GameCamera.Instance is not { InputDisabled: false, Object.IsActive: true }) return "he cannot look around";
        var place = Game.LocalRider.Object.Position;
        if (!(place.Y > Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(place) - 2)) return "he is below the ground";
        var inReach = WidgetsInReach().ConvertAll(static widget => widget.Item1);
        if (inReach.Find(static path => path.Contains("Page/") || path.Contains("/Popups/")) is { } rest) return rest + " was left on the screen";
        return TutorialManager.Instance is { tutorialIsRunning: true } || inReach.Exists(static path => path.EndsWith("Ways/Settings"))
            ? null : "he cannot reach the menu";
    }

    static bool HasBelongings => HabitatManager.Instance is not null && OversightModel.Instance?.StoryQuestController.QuestsModel is not null;

    static string[] Belongings()
    {
        if (!HasBelongings) return [];

        var purse = SupplyContainer.Instance;
        var home = HabitatManager.Instance;
        var story = OversightModel.Instance.StoryQuestController;
        return
        [
            $"{purse.Gold.Amount} silver", $"{purse.Gems.Amount} gems", $"{purse.Meat.Amount} food", $"{PenManager.Instance!.FreePlaces} places in the pen",
            $"rank {OversightModel.Instance.PlayerXpBank.PlayerLevel}, group {story.CurrentLevelQuestIndex}",
            .. story.QuestsModel!.GetCurrentQuests().Where(static quest => quest.Progress > 0).Select(static quest => $"{quest.Progress} of {quest.AssetName}"),
            .. CraftingData.Instance!.CraftingResourcesAndCraftables.CraftingItems.Select(static item => $"{item.Amount} {item.AssetName}"),
            .. home.builtHabitats.Select(static habitat => $"habitat {habitat.habitatID}: {habitat.habitatClass}, {habitat.habitatLevel}").Order(),
            .. home.GetAllInhabitants().Select(static dino =>
                $"dinosaur {dino.FacilityEntityID}: {dino.characterData.AssetName}, level {dino.Level}, evolution {dino.CurrentEvolutionLevel} and {dino.EvolutionPercent} %, saddled {dino.IsSaddled}").Order(),
        ];
    }

    int Roll(int sides) => dice.Roll(sides);
    T OneOf<T>(IReadOnlyList<T> all) => dice.OneOf(all);

    /// <summary>It goes on from one start of the game to the next.</summary>
    sealed class Clock : PlatformHost
    {
        public TimeSpan Ahead = TimeSpan.FromMinutes(1);

        public override DateTime UtcNow => base.UtcNow + Ahead;
    }
}
