using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

/// <summary>A base with three places for habitats, and a player who has just begun.</summary>
public sealed class HabitatTests : IDisposable
{
    const string baseScene = """
        { "children": { "Base": {
            "HabitatNodesParent": { "buildableHabitatNodes": ["One", "Two", "Three"] },
            "each": { "template": "areas/HabitatNode" },
            "children": { "One": {}, "Two": { "position": [60, 0, 0] }, "Three": { "position": [120, 0, 0] } } } } }
        """;

    readonly GameHost game = Keeping.Game(("scenes/Home", baseScene));

    public HabitatTests() => Begin();

    static HabitatManager Manager => HabitatManager.Instance;

    public void Dispose() => game.Dispose();

    void Begin() => game.Do(() =>
    {
        var rider = Objects.Copy(Assets.Template("HumanRider (Male)")!).Get<Rider>()!;
        Objects.First<HabitatManager>()!.Initialize(rider, new DefaultFacilityManager());
    });

    void VisitBase()
    {
        game.Do(() => Scenes.Load("Home", LoadMode.Additive));
        game.Frames(3);
    }

    Dino Give(DinosaurIDs kind) => game.Do(() => Manager.AddDino(Keeping.Kind(kind), 1));

    [Fact]
    public void A_new_dinosaur_finds_or_makes_its_home()
    {
        for (int i = 0; i < 5; i++) Give(DinosaurIDs.TriceratopsA);
        Give(DinosaurIDs.VelociraptorA);
        game.Do(() =>
        {
            Assert.Equal(["A 5 of 6", "B 1 of 2"],
                Manager.builtHabitats.Select(home => $"{home.habitatClass} {home.Characters.Count} of {home.PopulationCap}"));
            Assert.Equal((2, 2, 6), (Manager.GetNumberOfHabitats(), Manager.GetFreeHabitatID(), Manager.InhabitantCount));
            Assert.True(Keeping.Kind(DinosaurIDs.VelociraptorA).Unlocked);
        });
    }

    [Fact]
    public void A_task_to_evolve_shows_the_one_that_is_ready_before_one_that_has_to_be_fed()
    {
        for (int i = 0; i < 3; i++) Give(DinosaurIDs.TriceratopsA);
        game.Do(() =>
        {
            var grown = Manager.GetAllInhabitants()[1];
            grown.LevelUp(9);
            Assert.Same(grown, Manager.GetDinoClosestToEvolving(Species.Triceratops, 2));
        });
    }

    [Fact]
    public void What_a_dinosaur_learnt_goes_with_it()
    {
        game.Do(() => Keeping.Store.SetInt("PLAYER_CHARACTER_0_ability_Roar", 3));
        Give(DinosaurIDs.TriceratopsA);
        Assert.False(game.Do(() => Keeping.Store.Has("PLAYER_CHARACTER_0_ability_Roar")));
    }

    [Fact]
    public void Whoever_lives_in_the_base_is_there_after_a_restart()
    {
        Give(DinosaurIDs.TriceratopsA);
        game.Do(() => Manager.GetAllInhabitants()[0].experienceBasedLeveller.AddXP(160));
        game.Do(() => Scenes.Load("Keeping"));
        game.Frames(2);
        Begin();
        VisitBase();
        game.Do(() =>
        {
            var dino = Assert.Single(Assert.Single(Manager.builtHabitatsInScene).Dinos);
            Assert.Equal((3, 3, 0), (dino.characterData.ID, dino.dinoBlueprint!.Level, dino.habitatID));
            Assert.Equal(Dino.DinoPositionStatus.isInHabitat, dino.dinoPositionStatus);
            Assert.Equal(["Basic"], dino.Object.GetAbove<Habitat>()!.habitatLevelModels.Where(model => model!.IsActive).Select(model => model!.Name));
        });
    }

    [Fact]
    public void A_habitat_grows_while_the_player_is_away()
    {
        Give(DinosaurIDs.TriceratopsA);
        game.Do(() => Manager.builtHabitats[0].StartUpgradeTimer(20));
        game.Run(5);
        Assert.True(game.Do(() => Manager.builtHabitats[0].IsUpgrading));

        game.Do(() => Keeping.Store.SetText("HabitatUpgradeFinishTime_0", DateText.Write(TimeProvider.Now.AddMinutes(-1))));
        game.Do(() => Scenes.Load("Keeping"));
        game.Frames(2);
        Begin();
        game.Run(1);
        game.Do(() =>
        {
            Assert.Equal((HabitatLevel.Advanced, false), (Manager.builtHabitats[0].habitatLevel, Manager.builtHabitats[0].IsUpgrading));
            Assert.False(Keeping.Store.Has("HabitatUpgradeFinishTime_0"));
            Assert.Null(Manager.builtHabitats[0].habitatUpgradeTimeDelay); // or its sign would go on counting
        });
    }

    [Fact]
    public void A_habitat_is_built_while_the_clock_runs()
    {
        var clock = new SetClock(new(2026, 3, 5, 12, 0, 0));
        game.Do(() => TimeProvider.Instance = clock);
        VisitBase();
        game.Do(() =>
        {
            Manager.BuildHabitat(HabitatClass.B);
            Objects.First<BuildableHabitatNode>()!.StartConstruction(30);
        });
        game.Run(1);
        Assert.Equal((1, 0), game.Do(() => (Manager.GetNumberOfHabitats(), Manager.GetNumberOfCompleteHabitats())));

        clock.Time += TimeSpan.FromMinutes(31);
        game.Run(1);
        Assert.Equal(HabitatClass.B, game.Do(() => Assert.Single(Manager.builtHabitatsInScene).habitatClass));
    }

    [Fact]
    public void What_is_built_at_once_where_a_habitat_was_sold_stands_there_alone()
    {
        VisitBase();
        game.Do(() =>
        {
            Manager.BuildHabitatInstantly(HabitatClass.C);
            Manager.builtHabitatsInScene[0].TryToUpgradeHabitat();
            Manager.RemoveHabitat(0);
        });
        Give(DinosaurIDs.TriceratopsA);
        game.Run(4.1f);
        game.Do(() =>
        {
            Assert.Equal((HabitatClass.A, false), (Objects.All<Habitat>().Single().habitatClass, Objects.All<Habitat>().Single().IsUpgrading));
            Assert.Single(Objects.All<Dino>());
        });
    }

    [Fact]
    public void A_sold_habitat_leaves_its_place_free()
    {
        VisitBase();
        game.Do(() => Manager.BuildHabitatInstantly(HabitatClass.C));
        game.Do(() =>
        {
            var habitat = Manager.builtHabitatsInScene[0];
            habitat.InstantlyUpgradeHabitat();
            Assert.Equal(1000, habitat.GetHabitatValue());
            Manager.RemoveHabitat(habitat);
        });
        game.Run(4.1f);
        game.Do(() =>
        {
            Assert.Equal((0, 0, 0), (Manager.GetFreeHabitatID(), Manager.builtHabitats.Count, Manager.builtHabitatsInScene.Count));
            Assert.True(Objects.Named("Base")!.Find("One/Scenery")!.IsActive);
            Assert.Null(Objects.First<Habitat>());
        });
    }
}

public class HabitatSupplyTests
{
    [Theory]
    [InlineData(12, 1, 1)]
    [InlineData(25, 1, 2)]
    [InlineData(180, 0, 18)]
    [InlineData(15, 0.5f, 1)]
    [InlineData(5000, 1, 72)]
    [InlineData(5000, 0.5f, 36)]
    public void Dinosaurs_bring_forth_more_the_longer_nobody_comes(double minutes, float rate, int amount) =>
        Assert.Equal(amount, HabitatSupplyGenerator.AmountAfter(minutes, rate));

    /// <summary>The shadows of static things are painted on the ground once, and would outlast them.</summary>
    [Fact]
    public void No_shadow_stays_of_a_home_that_is_sold_or_of_the_trees_where_one_is_built()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            foreach (var kind in Enum.GetValues<HabitatClass>()) HabitatManager.Instance.BuildHabitatInstantly(kind);
            var places = Objects.First<HabitatNodesParent>()!.buildableHabitatNodes.Select(static place => place.Object);
            Assert.DoesNotContain(places.Concat(HabitatManager.Instance.builtHabitatsInScene.Select(static home => home.Object))
                .SelectMany(static one => one.GetAllBelow<MeshRenderer>(alsoInactive: true)), static part => part.Object.IsStatic);
        });
    }
}
