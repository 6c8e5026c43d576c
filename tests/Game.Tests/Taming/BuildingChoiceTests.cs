namespace PexloGames.Tests;

public class BuildingChoiceTests
{
    [Fact]
    public void A_habitat_is_built_where_the_flag_was_pressed_whatever_was_open_before()
    {
        using var game = GameHost.InBase();
        game.Do(() => HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A));
        game.Run(0.5f);
        game.Do(() => Objects.First<HabitatEntranceManager>()!.ToggleContextWheel());
        game.Run(1);
        var flags = game.Do(() => Objects.All<FacilityBuildNodeUIManager>().ToArray());
        game.Do(() => flags[4].emptyFlagButton.Clicks.Run());
        game.Run(1);
        Assert.Equal(HabitatNodeStatus.None, game.Do(() => HabitatManager.Instance.lastSelectedBuildableHabitatNode!.habitatNodeStatus));
    }

    [Fact]
    public void The_sign_over_a_building_site_stands_there_whoever_rides_elsewhere()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(6);
            Keeping.Give("Trex").Ride();
        });
        game.Run(3);
        game.Do(static () =>
        {
            var place = HabitatManager.Instance.GetFreeHabitatNode()!;
            place.BuildHabitat(HabitatClass.A);
            place.StartConstruction(5);
            PlayerScreen.Instance!.ShowFromAbove(place.Object);
        });
        game.Run(4);
        var sign = game.Do(static () => Objects.All<FacilityBuildNodeUIManager>().Single(static one => one.constructionTimerOverlay.Object.IsActive));
        Assert.InRange(game.Do(() => sign.Object.Get<UIFollowDistance>()!.Aside.Length()), 0, 20);
    }

    [Fact]
    public void Nobody_sells_enlarges_or_builds_a_habitat_in_a_match_or_a_fight()
    {
        using var game = GameHost.InBase();
        game.Do(() => HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A));
        game.Run(0.5f);
        var sign = game.Do(static () => Objects.First<HabitatEntranceManager>()!);
        (bool, bool) Open() => game.Do(() =>
        {
            bool opens = false;
            ContextWheelManager.Instance!.ContextWheelToggled.Add(_ => opens = true);
            sign.ShowUI(true);
            sign.ToggleContextWheel();
            return (sign.Object.ActiveSelf, opens);
        });
        game.Do(static () => NetworkRoomInfo.SetRoomType(RoomType.Survival));
        Assert.Equal((false, false), Open());
        game.Do(static () => NetworkRoomInfo.SetRoomType(RoomType.Normal));
        game.Do(static () => Game.LocalRider!.battleEntity.SetInCombat(true));
        Assert.Equal((true, false), Open());
        game.Do(static () => Objects.First<FacilityBuildNodeUIManager>()!.emptyFlagButton.Clicks.Run()); // nor builds one
        game.Run(0.5f);
        Assert.Null(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));
        game.Do(static () => Game.LocalRider!.battleEntity.SetInCombat(false));
        Assert.Equal((true, true), Open());

        while (game.Do(() => sign.builtHabitat!.IsHabitatAbleToUpgrade())) game.Do(() => sign.builtHabitat!.habitatData.FinishHabitatUpgrade());
        game.Run(0.5f);
        game.Do(static () => Objects.All<UIContextWheelHabitatSerializable>().First(static wheel => wheel.Showing).UpgradeHabitat());
        Assert.Equal("No habitat is larger than this one", game.Told);

        game.Travel(SceneNames.BASE_SCENE, RoomType.TeamPvP);
        sign = game.Do(static () => HabitatManager.Instance.builtHabitatsInScene[0].habitatBuildNode!.habitatEntranceManager!);
        game.Travel(SceneNames.JUNGLE_SCENE);
        Assert.False(game.Do(() => sign.IsAlive)); // it goes with its habitat, though it was never shown
    }

    [Fact]
    public void Who_chooses_a_habitat_that_he_cannot_build_yet_may_choose_again_or_go_on()
    {
        using var game = GameHost.InBase();
        var popup = game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.PlayerLevel = 4;
            return Objects.First<HabitatCraftingPopup>()!;
        });
        game.Do(popup.Show);
        game.Run(1);
        game.Player.Click("Kinds/Rocks/Build");
        game.Run(1);
        Assert.Same(popup, game.Do(() => MainSceneUIManager.Instance!.CurrentPopup));

        game.Player.Click("HabitatCrafting/Sheet/Close");
        game.Run(1);
        Assert.True(game.Do(() => Game.LocalRider!.joyPawn.CanMove));
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(4, false)]
    public void A_lock_shows_who_cannot_build_yet(int rank, bool isLocked)
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.PlayerLevel = rank;
            Objects.First<HabitatCraftingPopup>()!.Show();
        });
        game.Run(1);
        Assert.Equal(isLocked, game.Do(static () => Objects.Named("Kinds/Meadow/Build/Lock") is { IsActive: true }));
    }
}
