using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class FacilityTests
{
    /// <summary>Both facilities of the game, as they come out of the saves.</summary>
    sealed class Homes
    {
        public readonly DefaultFacilityManager Manager = new();
        public readonly DefaultFacility Habitats, Pen;

        public Homes()
        {
            Habitats = new("HabitatFacility_", 9, Manager, new PlayerCharacterFacilityEntityConstructionStrategy());
            Pen = new("PenFacility_", 1, Manager, new PlayerCharacterFacilityEntityConstructionStrategy());
        }
    }

    static PlayerDino NewDino() => new(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 5));

    [Fact]
    public void Dinosaurs_live_where_they_lived_before()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var homes = new Homes();
            var (first, second) = (NewDino(), NewDino());
            homes.Pen.AddEntity(first, 0, true, true);
            homes.Habitats.AddEntity(second, 3, true, true);
            first.Save();
            second.Save();
            homes.Habitats.SetEntityPresence(second, false);
            Assert.Equal((0, 1), (first.FacilityEntityID, second.FacilityEntityID));
            Assert.Equal(1, Keeping.Store.GetInt("HabitatFacility__numSlotDataPerSlot_3"));
            Assert.Equal(0, Keeping.Store.GetInt("PenFacility__slot_entityID_0_0", -1));

            var again = new Homes();
            var dino = Assert.IsType<PlayerDino>(Assert.Single(again.Habitats.GetEntitySlotDataList(3)!).OccupyingEntity);
            Assert.Equal((1, 5, false), (dino.FacilityEntityID, dino.Level, again.Habitats.GetEntityIsPresent(dino)));
            Assert.Equal(1, again.Pen.EntityCount());
        });
    }

    [Fact]
    public void A_dinosaur_that_moves_leaves_its_old_place()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var homes = new Homes();
            var dino = NewDino();
            homes.Pen.AddEntity(dino, 0, true, true);
            homes.Habitats.AddEntity(dino, 2, true, true);

            Assert.Equal((0, 1, 0), (homes.Pen.EntityCount(), homes.Habitats.EntityCount(), dino.FacilityEntityID));
            Assert.Equal((2, 0), (dino.entityFacilityData[homes.Habitats].FacilitySlot, dino.entityFacilityData[homes.Habitats].FacilitySlotIndex));
            Assert.Same(homes.Habitats, dino.OccupyingFacility);
        });
    }

    [Fact]
    public void Who_was_out_when_the_game_ended_leaves_its_old_place_too()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var homes = new Homes();
            var dino = NewDino();
            homes.Habitats.AddEntity(dino, 2, true, true);
            homes.Habitats.SetEntityPresence(dino, false);
            dino.Save();

            var again = new Homes();
            dino = (PlayerDino)again.Habitats.GetEntitySlotDataList(2)![0].OccupyingEntity;
            again.Habitats.SetEntityPresence(dino, true);
            again.Pen.AddEntity(dino, 0, true, true);
            Assert.Equal((0, 1), (again.Habitats.EntityCount(), again.Pen.EntityCount()));
        });
    }

    [Fact]
    public void Who_leaves_the_last_place_gives_the_ID_back()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var homes = new Homes();
            var dinos = Enumerable.Range(0, 4).Select(_ => NewDino()).ToList();
            foreach (var dino in dinos) homes.Habitats.AddEntity(dino, 0, true, true);

            homes.Habitats.RemoveEntity(dinos[2]);
            Assert.Equal(-1, dinos[2].FacilityEntityID);

            var next = NewDino();
            homes.Habitats.AddEntity(next, 0, true, true);
            Assert.Equal(2, next.FacilityEntityID);
        });
    }

    [Fact]
    public void Places_that_there_are_not_are_refused()
    {
        using var game = Keeping.Game();
        game.Expect("exceeds the totalSlots! (9)");
        game.Expect("tried to move it to a different slot");
        game.Do(() =>
        {
            var homes = new Homes();
            var dino = NewDino();
            homes.Habitats.AddEntity(dino, 9, true, true);
            Assert.Equal(-1, dino.FacilityEntityID);

            homes.Habitats.AddEntity(dino, 1, true, true);
            homes.Habitats.SetEntityPresence(dino, false);
            homes.Habitats.AddEntity(dino, 2, true, true);
            Assert.False(homes.Habitats.GetEntityIsPresent(dino));

            homes.Habitats.AddEntity(dino, 1, true, true);
            Assert.True(homes.Habitats.GetEntityIsPresent(dino));
        });
    }
}
