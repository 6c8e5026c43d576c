namespace PexloGames.Tests;

/// <summary>A player looks for things in the real valley.</summary>
public sealed class GatheringTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();

    static CraftableContainer Bag => CraftingData.Instance!.CraftingResourcesAndCraftables;

    public void Dispose() => game.Dispose();

    CraftingResource GoTo(CraftingResourcesAndCraftableKeys kind)
    {
        var node = game.Do(() =>
        {
            var rider = Game.LocalRider!;
            var nearest = Objects.All<CraftingResource>().Where(node => node.ResourceType == kind)
                .MinBy(node => Vector3.Distance(node.Object.Position, rider.Object.Position))!;
            nearest.SetAmount(2);
            rider.joyPawn.MoveTo(nearest.Object.Position + new Vector3(4, 0, 0));
            return nearest;
        });
        Assert.True(game.Player.RunUntil(() => node.IsTargetted, 5));
        return node;
    }

    [Theory]
    [InlineData(CraftingResourcesAndCraftableKeys.IRON, ToolType.METAL)]
    [InlineData(CraftingResourcesAndCraftableKeys.HERB, ToolType.HERB)]
    public void Who_gathers_gets_more_with_a_good_tool_and_can_walk_on(CraftingResourcesAndCraftableKeys kind, ToolType tool)
    {
        var node = GoTo(kind);
        int before = game.Do(() => Bag.GetAmount(kind));
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => node.Amount == 1, 12));
        int withoutTool = game.Do(() => Bag.GetAmount(kind)) - before;
        Assert.InRange(withoutTool, 1, 3);
        Assert.Equal(before + withoutTool, game.Do(() => Preferences.Protected.GetInt(kind + "Amount")));
        game.Run(1.5f);

        game.Do(() => CraftingData.Instance!.Tools.CreateTool(tool, 3));
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => node.Amount == 0, 12));
        Assert.True(game.Do(() => Bag.GetAmount(kind)) - before - withoutTool >= 4);

        game.Run(1.5f);
        Assert.False(node.Object.IsActive);
        var stands = game.Do(() => Game.LocalRider!.Object.Position);
        game.Player.Hold(Key.S, 1);
        Assert.True(Vector3.Distance(stands, game.Do(() => Game.LocalRider!.Object.Position)) > 1);
    }

    [Theory]
    [InlineData(CraftingResourcesAndCraftableKeys.HERB, 1)]
    [InlineData(CraftingResourcesAndCraftableKeys.QUEST_ITEM1, 0)]
    public void Only_who_needs_a_tool_takes_one_and_pictures_show_him_without_it(CraftingResourcesAndCraftableKeys kind, int tools)
    {
        game.Do(static () => Objects.Copy(Assets.Template("quests/Compass")!, Game.LocalRider!.Object.Position));
        var node = GoTo(kind);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => node.PerformingGather, 8));
        game.Run(0.3f);
        var portrait = game.Do(static () => Objects.First<MainViewCharacterInfoDisplay>()!);
        game.Do(portrait.UpdatePlayerModel);
        game.Frames(1);
        Assert.Equal((tools, 0), game.Do(() => (Tools(Game.LocalRider!.Object), Tools(portrait.avatarPosition))));

        static int Tools(SceneObject of) => of.GetAllBelow<HeldTool>(alsoInactive: true).Count(static tool => tool.Object.ActiveSelf);
    }

    [Fact]
    public void How_much_is_left_shows_after_a_look_at_a_page_but_not_in_another_area()
    {
        var ore = GoTo(CraftingResourcesAndCraftableKeys.IRON);
        static bool IsBarShown() => ActionUI.instance!.actionProgressBar!.Object.ActiveSelf;
        Assert.True(game.Do(IsBarShown));
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => ore.Amount == 1, 12));
        foreach (var view in (ViewNames[])[ViewNames.Crafting, ViewNames.Follow])
        {
            game.Do(() => MainSceneUIManager.Instance!.ChangeView(view));
            game.Run(1);
        }
        Assert.Equal(0.5f, game.Do(static () => ActionUI.instance!.actionProgressBar!.Value));
        game.Travel(SceneNames.JUNGLE_SCENE);
        Assert.False(game.Do(IsBarShown));
    }

    [Fact]
    public void Who_clicks_on_ore_from_afar_goes_there_and_gathers_with_every_click()
    {
        var node = game.Do(static () =>
        {
            var ore = Objects.All<CraftingResource>().First(static node => node.ResourceType == CraftingResourcesAndCraftableKeys.IRON);
            var from = Game.LocalRider!.riderAnim.Object;
            Navigation.Sample(from.Position + from.Forward * 18 + from.Right * 4, out var place, 10);
            ore.Object.Position = place;
            ore.SetAmount(3);
            return ore;
        });
        game.Run(0.5f);
        Click(node);
        Assert.True(game.Player.RunUntil(() => node.Amount == 2, 12));
        game.Run(1.5f);
        Click(node);
        Assert.True(game.Player.RunUntil(() => node.Amount == 1, 4));
    }

    /// <summary>A page, a talk or a film may stop him, even a talk that has to wait, and he may choose something else.</summary>
    [Theory]
    [InlineData("another")]
    [InlineData("page")]
    [InlineData("talk")]
    public void Who_is_on_his_way_to_ore_goes_on_after_a_pause_and_turns_to_what_he_clicks_on_then(string meanwhile)
    {
        var ores = PutTwoOres(ahead: 18, apart: 9);
        Click(ores[0]);
        game.Run(1);
        if (meanwhile == "another") Click(ores[1]);
        else if (meanwhile == "talk")
            game.Do(() =>
            {
                Game.LocalRider!.CurrentBattleEntity.AddTargetter(ores[1].Object); // nobody speaks while something is after him
                DialogueManager.Instance!.PlayOrQueueConversation(new(), canSkip: true);
            });
        else
        {
            game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.MenuShop));
            game.Run(6);
            game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        }
        Assert.True(game.Player.RunUntil(() => ores.Any(static ore => ore.Amount == 2), 15));
        Assert.Equal(meanwhile == "another" ? 3 : 2, ores[0].Amount);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.4f)]
    public void Who_turns_to_another_rock_before_his_first_blow_has_to_work_for_it(float waits)
    {
        var ores = PutTwoOres(ahead: 4, apart: 3);
        game.Do(() => Game.LocalRider!.GoGatherResource(ores[0]));
        Assert.True(game.Player.RunUntil(() => ores[0].PerformingGather, 8));
        game.Run(waits);
        game.Player.Hold(Key.S, 0.1f);
        game.Do(() => Game.LocalRider!.GoGatherResource(ores[1]));
        Assert.False(game.Player.RunUntil(() => ores[1].Amount == 2, 1.2f));
        Assert.True(game.Player.RunUntil(() => ores[1].Amount == 2, 4));
        Assert.Equal(3, ores[0].Amount);
    }

    CraftingResource[] PutTwoOres(float ahead, float apart)
    {
        var ores = game.Do(() =>
        {
            var from = Game.LocalRider!.riderAnim.Object;
            CraftingResource[] ores = [.. Objects.All<CraftingResource>().Where(static node => node.ResourceType == CraftingResourcesAndCraftableKeys.IRON).Take(2)];
            foreach (var (i, ore) in ores.Index())
            {
                Navigation.Sample(from.Position + from.Forward * ahead + from.Right * ((i - 0.5f) * apart), out var place, 10);
                ore.Object.Position = place;
                ore.SetAmount(3);
            }
            return ores;
        });
        game.Run(0.5f);
        return ores;
    }

    void Click(CraftingResource node)
    {
        var at = game.Do(() => GameCamera.Instance.Camera.ToScreen(node.Object.Position + 0.5f * Vector3.UnitY));
        game.Player.Tap(new(at.X, at.Y));
    }

    [Fact]
    public void Who_asks_for_the_next_piece_as_the_last_one_falls_gets_it()
    {
        var node = GoTo(CraftingResourcesAndCraftableKeys.EMBER);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => Objects.First<MiningBeam>()?.Object.IsActive == true, 8));
        Assert.True(game.Player.RunUntil(() => node.Amount == 1, 8));
        Assert.Null(game.Do(() => node.Object.GetBelow<MiningBeam>()));
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => node.Amount == 0, 4));
    }

    [Fact]
    public void While_he_mines_piece_after_piece_the_view_stays_on_his_work()
    {
        var node = GoTo(CraftingResourcesAndCraftableKeys.IRON);
        foreach (int left in (int[])[1, 0])
        {
            game.Player.Press(Key.Space);
            Assert.True(game.Player.RunUntil(() => node.PerformingGather, 8));
            Assert.False(game.Player.RunUntil(() => node.PerformingGather && !GameCamera.Instance!.InputDisabled, 2));
            Assert.True(game.Player.RunUntil(() => node.Amount == left, 8));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_presses_for_herbs_is_sold_no_canisters_for_a_dinosaur_that_comes_by(bool holds)
    {
        var node = GoTo(CraftingResourcesAndCraftableKeys.HERB);
        game.Do(() =>
        {
            foreach (var other in Objects.All<CraftingResource>().Where(other => other != node).ToArray()) other.Object.ActiveSelf = false;
            foreach (var canister in Bag.tamingItems) canister.Amount = 0;
            Input.Set(Key.Space, true);
        });
        Assert.True(game.Player.RunUntil(() => !node.Object.IsActive, 20));
        var guest = game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild("StegosaurusA", level: 1), null,
            Game.LocalRider!.Object.Position + new Vector3(0, 0, 6), Quaternion.Identity, true, isOwnedByPlayer: false));
        game.Frames(2); // it wakes with its first step
        game.Do(guest.DisableDinoAI);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.riderTargettingController.currentTargettable?.Object.Get<Dino>() == guest, 5));
        if (holds) game.Run(2);
        else
        {
            game.Do(() => Input.Set(Key.Space, false));
            game.Player.Press(Key.Space);
        }
        Assert.Null(game.Do(() => Objects.First<NeedMoreCurrencyPopup>()));

        game.Do(() => Input.Set(Key.Space, false));
        game.Run(3);
        game.Player.Press(Key.Space);
        Assert.NotNull(game.Do(() => Objects.First<NeedMoreCurrencyPopup>()));
    }

    [Theory]
    [InlineData(CraftingResourcesAndCraftableKeys.IRON)]
    [InlineData(CraftingResourcesAndCraftableKeys.HERB)]
    public void Who_walks_off_stops_working_and_keeps_his_piece(CraftingResourcesAndCraftableKeys kind)
    {
        var node = GoTo(kind);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => node.PerformingGather, 8));
        game.Run(0.8f);
        game.Player.Press(Key.Space);
        game.Player.Hold(Key.S, 0.2f);
        Assert.False(game.Do(() => Game.LocalRider!.riderAnim.GetBool(AnimationManager.MINING) || Game.LocalRider.riderAnim.GetBool(AnimationManager.GATHER)));
        game.Run(6);
        Assert.Equal((1, false), game.Do(() => (node.Amount, GameCamera.Instance!.InputDisabled)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_steers_away_from_ore_as_a_film_begins_stands_still_until_it_is_over(bool worksAlready)
    {
        var node = GoTo(CraftingResourcesAndCraftableKeys.IRON);
        game.Do(() => Game.LocalRider!.GoGatherResource(node));
        if (worksAlready) Assert.True(game.Player.RunUntil(() => node.PerformingGather, 8));
        game.Run(0.2f);
        game.Do(() => GameManager.Instance!.cutsceneSequenceManager.PerformLookAtSequence(node.Object, Game.LocalRider!));
        Assert.InRange(WaysBack(), 0, 0.3f);

        Assert.True(game.Player.RunUntil(static () => !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 10));
        game.Run(1);
        Assert.InRange(WaysBack(), 1, 10);

        float WaysBack()
        {
            var from = game.Do(static () => Game.LocalRider!.Object.Position);
            game.Player.Hold(Key.S, 0.6f);
            return Vector3.Distance(from, game.Do(static () => Game.LocalRider!.Object.Position));
        }
    }

    [Fact]
    public void Who_is_put_elsewhere_does_not_go_on_working()
    {
        GoTo(CraftingResourcesAndCraftableKeys.HERB);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider!.targetActionAI.performingAction, 12));
        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(Objects.Named("Lake road")!));
        Assert.False(game.Do(static () => Game.LocalRider!.targetActionAI.HasTarget));
    }

    [Fact]
    public void Who_gets_on_gives_up_his_way_to_a_herb_and_gets_off_beside_it_with_the_same_button()
    {
        GoTo(CraftingResourcesAndCraftableKeys.HERB);
        game.Player.Press(Key.Space);
        Assert.True(game.Do(() => Game.LocalRider!.targetActionAI.HasTarget));
        game.Do(() =>
        {
            Keeping.Saddle("TriceratopsA", level: 1);
            Assert.False(Game.LocalRider!.targetActionAI.HasTarget);
        });
        game.Run(1);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null }, 4));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Who_presses_again_while_he_lands_beside_his_dinosaur_turns_to_the_herb_and_gathers(int side)
    {
        var herb = game.Do(static () =>
        {
            Keeping.Saddle("TriceratopsA", level: 1);
            return Objects.All<CraftingResource>().First(static node => node.ResourceType == CraftingResourcesAndCraftableKeys.HERB);
        });
        game.Run(1);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider is { MountedDino: null, isInTransition: false }, 4));
        game.Do(() =>
        {
            var way = Vector3.Transform(Game.LocalRider!.riderAnim.Object.Forward with { Y = 0 }, Turn.Yaw(90 * side));
            Navigation.Sample(Game.LocalRider.Object.Position + 4 * way, out var place, 10);
            herb.Object.Position = place;
            herb.SetAmount(2);
            herb.Target(Game.LocalRider.Object);
            Game.LocalRider.GoGatherResource(herb);
        });
        Assert.True(game.Player.RunUntil(() => herb.Amount == 1, 8));
    }

    [Fact]
    public void A_dinosaur_that_follows_him_and_rests_on_a_herb_keeps_him_from_nothing()
    {
        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 1));
        game.Run(1);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider is { MountedDino: null, isInTransition: false }, 4));
        var own = game.Do(static () => Game.LocalRider!.lastMountedDino!);
        game.Do(() => Game.LocalRider!.StartLeading(own));
        game.Run(5);
        var herb = game.Do(() =>
        {
            var herb = Objects.All<CraftingResource>().First(static node => node.ResourceType == CraftingResourcesAndCraftableKeys.HERB);
            herb.Object.Position = own.AI!.navMeshAgent.PathEnd;
            herb.SetAmount(2);
            Game.LocalRider!.joyPawn.MoveTo(own.Object.Position + own.Object.Forward * 5);
            herb.Target(Game.LocalRider.Object);
            Game.LocalRider.GoGatherResource(herb);
            return herb;
        });
        Assert.True(game.Player.RunUntil(() => herb.Amount == 1, 10));
    }

    [Fact]
    public void A_part_of_each_group_shows_and_what_is_used_up_is_replaced()
    {
        int Showing(CraftingResourceGroup group) => group.CraftingResources.Count(node => node.Object.IsActive);
        var group = game.Do(() => Objects.First<CraftingResourceManager>()!.CraftingResourceGroups.First(group => group.CraftingResources[0].ResourceType == CraftingResourcesAndCraftableKeys.HERB));
        int atFirst = game.Do(() => Showing(group));
        Assert.Equal((int)MathF.Round(group.CraftingResources.Count * 0.66f), atFirst);

        game.Do(() =>
        {
            var node = group.CraftingResources.First(node => node.Object.IsActive);
            node.SetAmount(1);
            node.GatherResource();
        });
        game.Run(3);
        Assert.Equal(atFirst - 1, game.Do(() => Showing(group)));
        game.Run(60);
        Assert.Equal(atFirst, game.Do(() => Showing(group)));
    }

    [Fact]
    public void A_rock_does_not_grow_back_around_who_stands_there()
    {
        var group = game.Do(static () =>
        {
            var all = Objects.First<CraftingResourceManager>()!;
            var here = Game.LocalRider!.Object.Position;
            var group = all.CraftingResourceGroups.First(static group => group.CraftingResources[0].Data.IsOre);
            group.DisableAllResources();
            foreach (var rock in group.CraftingResources) rock.Object.Position = here + Vector3.UnitX * 0.5f;
            all.Start(group.RespawnRoutine(group.CraftingResources[0]));
            return group;
        });
        game.Run(60);
        Assert.DoesNotContain(group.CraftingResources, static rock => rock.Object.ActiveSelf);
        game.Player.Hold(Key.W, 2);
        Assert.Contains(group.CraftingResources, static rock => rock.Object.ActiveSelf);
    }

    [Fact]
    public void Who_leaves_the_area_while_he_mines_is_free_in_the_next()
    {
        GoTo(CraftingResourcesAndCraftableKeys.IRON);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.riderAnim.GetBool(AnimationManager.MINING), 5));
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new("Assets/_SCENES/Environment/Jungle"), RoomType.Normal));
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Jungle" && !SceneLoader.loadingScene, 60));
        game.Run(3);
        Assert.Equal((false, false), game.Do(() => (Game.LocalRider!.riderAnim.GetBool(AnimationManager.MINING), GameCamera.Instance!.InputDisabled)));
    }

    [Fact]
    public void A_group_of_resources_knows_where_and_how_large_it_is() => game.Do(() =>
    {
        foreach (var group in Objects.First<CraftingResourceManager>()!.CraftingResourceGroups)
        {
            float[] away = [.. group.CraftingResources.Select(node => ((node.Object.Position - group.Center) with { Y = 0 }).Length())];
            Assert.Equal(away.Max(), group.Radius);
            Assert.True(MathF.Max(group.Size.X, group.Size.Z) > group.Radius);
            Assert.Equal(group.CraftingResources.Select(node => node.ResourceType).Distinct(), group.ResourceTypes.Select(data => data.ResourceType));
        }
    });

    /// <summary>The ore stays a little longer than he does, and tells of its end.</summary>
    [Fact]
    public void Whoever_goes_on_alone_while_he_mines_leaves_no_trouble_behind()
    {
        var ore = GoTo(CraftingResourcesAndCraftableKeys.IRON);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => ore.PerformingGather, 8));
        game.Do(static () => TransDDOL.Instance!.LoadMainSceneOffline());
        Assert.True(game.Player.RunUntil(() => !ore.IsAlive, 10));
        game.RunUntilHome();
    }
}
