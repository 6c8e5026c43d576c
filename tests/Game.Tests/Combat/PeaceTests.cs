namespace PexloGames.Tests;

/// <summary>Whom the main button strikes, and whom it leaves alone.</summary>
public class PeaceTests
{
    /// <summary>The key for the next line is also the one for blows.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_clicks_words_away_starts_no_fight_with_an_animal_before_him(bool isPopup)
    {
        using var game = GameHost.InBase();
        StorySteps.Ride(game, "TriceratopsA");
        var grazer = game.Do(static () =>
        {
            var me = Game.LocalRider!.Object;
            return DinoSpawner.SpawnAIDino(Keeping.Wild(CharacterDataList.DinosaurIDs.TriceratopsA, 3), null, me.Position + me.Forward * 9, me.Rotation, worldPositionStays: true,
                isOwnedByPlayer: false).battleEntity!;
        });
        game.Run(1);
        if (isPopup) game.Do(static () => Tell.Ask("Ready?", "There is a long way before you", static () => { }));
        else game.Do(static () => DialogueManager.Instance!.PlayOrQueueConversation(Assets.Load<Conversation>("story/advice/Hasty")!, canSkip: true));
        Assert.True(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.HasPopupWindowWaiting, 5));

        int leftover = 0;
        for (int presses = 0; presses < 60 && leftover < 3; presses++)
        {
            game.Player.Press(Key.Space);
            game.Run(0.3f);
            if (isPopup && presses == 3) game.Do(static () => MainSceneUIManager.Instance!.ClearAllPopups());
            if (game.Do(static () => PlayerScreen.IsPlayerInWorld)) leftover++;
        }
        game.Run(2);
        Assert.Equal((3, 1), (leftover, grazer.CurrentHealth / grazer.GetMaxHP()));

        game.Player.Press(Key.Space); // now he means it
        Assert.True(game.Player.RunUntil(() => grazer.CurrentHealth < grazer.GetMaxHP(), 5));
    }

    [Fact]
    public void Nobody_is_struck_who_holds_still_until_all_is_said()
    {
        using var game = GameHost.InBase();
        StorySteps.Ride(game, "TriceratopsA");
        StorySteps.Travel(game, SceneNames.JUNGLE_SCENE);
        game.SendHerdsAway();
        StorySteps.GoTo(game, "Stop the hunters");
        var hunters = game.Do(() =>
        {
            var first = StorySteps.Placed[0];
            StorySteps.Put(game, new SceneObject("Before them") { Position = first.Position + new Vector3(2, 0, 6), Rotation = Turn.Yaw(200) });
            return StorySteps.Placed.Select(static hunter => hunter.Get<Dino>()!).ToArray();
        });
        // He hammers on from the first moment, through film and talk.
        for (int presses = 0; presses < 200 && !game.Do(() => hunters.Any(static hunter => hunter.AI!.aiState == DinoAIState.Attacking)); presses++)
        {
            game.Player.Press(Key.Space);
            game.Run(0.2f);
            game.Do(() => Assert.All(hunters, static hunter => Assert.Equal(hunter.battleEntity!.GetMaxHP(), hunter.battleEntity.CurrentHealth)));
        }
        game.Run(0.5f);
        game.Do(() => Assert.All(hunters, static hunter => Assert.Equal(DinoAIState.Attacking, hunter.AI!.aiState)));
    }
}
