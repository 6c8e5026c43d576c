namespace PexloGames.Tests;

public class MapTests
{
    [Fact]
    public void The_map_opens_with_the_player_where_he_stands_and_closes_again()
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Run(2);
        game.Player.Click("Common/Ways/Map/Land");
        game.Run(0.5f);

        game.Do(() =>
        {
            var map = Objects.First<MapUpdater>()!;
            var arrow = map.localPlayerIndicatorInstance;
            var rider = Game.LocalRider!.Object.Position;
            float unit = map.Object.Get<Widget>()!.Size.X / 1024; // an area's width

            Assert.Equal(map.maxAlpha, map.Object.Get<Widget>()!.alpha, 0.01f);
            Assert.Equal(rider.X * unit, arrow.LocalPosition.X, 0.5f);
            Assert.Equal(rider.Z * unit, arrow.LocalPosition.Y, 0.5f);

            Assert.Equal(0, Objects.Named("Interface/Screen/QuestBanner")!.Get<Widget>()!.alpha); // or it would lie over the map
            Rect[] names = [.. Objects.Named("AreaMap/Places")!.GetAllBelow<Label>()
                .Select(static label => FreePlace.Around(label.Object.Position, label.WrittenSize))];
            Assert.True(names.Length > 10);
            Assert.DoesNotContain(names, name => names.Count(other => name.Within(other) is { Width: > 0, Height: > 0 }) > 1);
            var player = FreePlace.Around(arrow.Position, arrow.Get<Widget>()!.Size);
            Assert.DoesNotContain(names, name => name.Within(player) is { Width: > 0, Height: > 0 });

            // Herds give way to places, which nobody else shows.
            Assert.All(Objects.All<MapSign>().Where(static sign => sign.rank < 2), static sign => Assert.True(sign.tag.Object.IsActive, sign.nameLabel.text));
        });

        int signs = game.Do(static () => Objects.All<MapSign>().Count());
        game.Player.Click("Common/Ways/Map/Land");
        game.Run(0.5f);
        Assert.Equal(0, game.Do(() => Objects.First<MapUpdater>()!.Object.Get<Widget>()!.alpha));

        game.Do(static () => Objects.First<DinoMob>()!.ClearDinosAndDisable()); // a task has sent a herd away
        game.Player.Click("Common/Ways/Map/Land");
        game.Run(0.5f);
        Assert.Equal(signs - 1, game.Do(static () => Objects.All<MapSign>().Count()));
    }

    [Fact]
    public void The_map_gives_way_to_an_attacker_and_news_wait_for_its_end()
    {
        using var game = GameHost.InBase();
        game.Run(2);
        game.Do(static () => Tell.News("It ran away"));
        Toggle();
        Assert.True(game.Do(static () => Tell.IsSilent));
        Toggle();
        Assert.True(game.Player.RunUntil(static () => !Tell.IsSilent, 3));

        Toggle();
        var raptor = game.Do(static () => DinoSpawner.SpawnAIDino(Keeping.Wild("VelociraptorB", level: 3), null,
            Game.LocalRider!.Object.Position + 12 * Vector3.UnitX, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false));
        game.Frames(2);
        game.Do(() => raptor.AI!.StartAttacking(Game.LocalRider!, showCutscene: false));
        Assert.True(game.Player.RunUntil(static () => !IsOpen(), 1));
        Toggle();
        Assert.True(game.Do(IsOpen)); // he may look where to flee

        game.Do(static () => Tell.Player("That only works from the saddle. Get on your dinosaur with {Mount}"));
        game.Run(0.5f);
        game.Do(static () =>
        {
            SceneObject words = UIFramework.Instance!.CurrentInfo!.Find("Note/Plate")!, cross = Objects.Named("AreaMap/Close")!;
            Assert.True(words.Position.X + words.Get<Widget>()!.Size.X / 2 < cross.Position.X - cross.Get<Widget>()!.Size.X / 2);
        });

        game.Do(static () => // a lesson points at something
        {
            UIDimmer.instance!.Dim();
            TimeScaleUtility.Pause(UIDimmer.instance);
        });
        game.Run(0.5f);
        Assert.Equal(0, game.Do(static () => Objects.First<MapUpdater>()!.Shown));

        void Toggle()
        {
            game.Do(static () => Objects.First<MapUpdater>()!.ToggleMap());
            game.Run(0.5f);
        }
        static bool IsOpen() => Objects.First<MapUpdater>()!.showing;
    }
}
