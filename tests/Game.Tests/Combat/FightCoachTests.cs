using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class FightCoachTests
{
    [Theory]
    [InlineData(12, false, 1f, 1, "Untaught", "Untaught")]
    [InlineData(12, false, 0.4f, 1, "Untaught", "Hurt")]
    [InlineData(10, true, 0.4f, 1, "Hurt", "Full grown")]
    [InlineData(5, true, 1f, 12, "Weaker", "Weaker")]
    [InlineData(5, true, 1f, 5, "Unlucky", "Unlucky")]
    [InlineData(5, true, 1f, 8, "Unlucky", "Weaker")]
    public void Who_loses_is_told_why_and_who_loses_again_the_next_reason(int level, bool isTaught, float health, int foeLevel, string first, string second)
    {
        using var game = GameHost.InBase();
        StorySteps.GoTo(game, 12, 0);
        StorySteps.HearOut(game);
        var own = game.Do(() =>
        {
            var record = Keeping.Give("TriceratopsA", level > 10 ? 2 : 1);
            record.LevelUp(level - record.Level);
            record.SetIsSaddled(true);
            return record;
        });
        foreach (string reason in new[] { first, second })
        {
            game.Do(() => own.Ride());
            game.Run(1);
            game.Do(() =>
            {
                var mount = Game.LocalDinoBattleEntity!;
                while (isTaught && mount.AbilityPoints > 0) mount.Spells[0].LevelUp();
                own.CurrentHealth = health * own.Stats.TotalHealth;
            });
            var foe = game.Do(() =>
            {
                var mount = Game.LocalDinoBattleEntity!;
                var attacker = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, foeLevel), null, mount.Object.Position + new Vector3(0, 0, 8), Quaternion.Identity,
                    worldPositionStays: true, isOwnedByPlayer: false).battleEntity!;
                mount.AddTargetter(attacker.Object);
                return attacker;
            });
            game.Frames(2);
            game.Do(() => Game.LocalDinoBattleEntity!.ApplyDamage(foe, 100000));
            game.Run(1);
            game.Do(() => foe.Dino!.Dismiss());
            Assert.True(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 25));
            Assert.Equal(reason, game.Do(() => DialogueManager.Instance!.currentConvo!.AssetName));
            game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
            game.Run(2);
        }
    }

    [Theory]
    [InlineData(false, "Hasty")]
    [InlineData(true, "Untaught")]
    public void Whoever_only_hammers_hears_first_that_he_can_block(bool blocks, string reason)
    {
        using var game = GameHost.InBase();
        StorySteps.GoTo(game, "Stop the strange riders");
        StorySteps.HearOut(game);
        StorySteps.Ride(game, "TriceratopsA");
        var foes = game.Do(() =>
        {
            ((PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!).LevelUp(4);
            var first = StorySteps.Placed[0];
            StorySteps.Put(game, new SceneObject("Before them") { Position = first.Position + first.Forward * 12, Rotation = Turn.Look(-first.Forward) });
            return StorySteps.Placed.Select(static foe => foe.Get<Dino>()!).ToArray();
        });
        for (int blows = 0; blows < 9; blows++)
        {
            game.Player.Press(Key.Space);
            game.Run(1.5f);
            if (blocks) game.Player.Press(Key.Digit3);
            game.Run(0.7f);
            game.Do(static () => Game.LocalDinoBattleEntity!.ApplyHealing(100000, false, false)); // he falls when he has struck often enough
            if (blows == 1) game.Do(() => Assert.All(foes, static foe => Assert.Equal(DinoAIState.Attacking, foe.AI!.aiState))); // both at once
        }
        var advice = game.Do(static () => Objects.First<RetreatHint>()!);
        game.Do(() => advice.Enabled = false); // he has heard how to heal it, and has not listened
        game.Do(() => Game.LocalDinoBattleEntity!.ApplyDamage(foes[1].battleEntity, 100000));
        Assert.True(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 25));
        Assert.Equal(reason, game.Do(() => DialogueManager.Instance!.currentConvo!.AssetName));
        Assert.True(advice.Enabled);
    }

    [Fact]
    public void Whoever_gets_on_a_hurt_dinosaur_for_a_fight_is_told_to_heal_it_before()
    {
        using var game = GameHost.InBase();
        StorySteps.GoTo(game, "Send the witnesses home");
        StorySteps.HearOut(game);
        StorySteps.Ride(game, "TriceratopsA");
        Assert.False(IsTold());

        game.Do(static () => Game.LocalDinoBattleEntity!.CurrentHealth = 300);
        Assert.True(IsTold());
        game.Run(2);
        Assert.True(IsTold()); // and has time to read it
        game.Do(static () => Tell.Nothing());
        Assert.False(IsTold()); // he has heard it

        bool IsTold() => game.Player.RunUntil(() => game.Told.Contains("is hurt"), 6);
    }

    /// <summary>He has flown home, and R still brings the one with wings.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // its saddle lies ready
    [InlineData(true, "Trex", false)] // a young tyrant is no weak one
    [InlineData(true, "VelociraptorA", false, "Stop the strange riders")] // he was just told to try it out
    [InlineData(true, "PteranodonA", false, "Stop the strange riders", 2)] // only one of them is left
    public void Whoever_rides_a_weak_one_to_a_fight_hears_once_that_a_stronger_one_is_at_home(bool isSaddled, string ridden = "PteranodonA", bool isWeak = true,
        string fight = "Chase the newcomers out of the hay", int beaten = 0)
    {
        using var game = GameHost.InBase();
        StorySteps.GoTo(game, fight);
        StorySteps.HearOut(game);
        game.Do(() =>
        {
            StorySteps.Quest.Progress = beaten;
            var strong = Keeping.Give("TriceratopsA");
            strong.LevelUp(9);
            if (isSaddled) strong.SetIsSaddled(true);
            else CraftingData.Instance!.CraftingResourcesAndCraftables.GetCorrectSaddle(Species.Triceratops)!.Amount = 1;
        });
        for (int rides = 0; rides < 2; rides++)
        {
            StorySteps.Ride(game, ridden);
            Assert.Equal(isWeak && rides == 0, game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 8));
            if (isWeak && rides == 0) // and the index opens with that one
                Assert.Equal(("Stronger at home", Species.Triceratops), game.Do(static () =>
                    (DialogueManager.Instance!.currentConvo!.AssetName, HabitatManager.Instance.NextOut!.characterData.species)));
            game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        }
    }

    [Fact]
    public void Whoever_loses_on_a_weak_one_and_hears_of_a_stronger_is_offered_that_one_next()
    {
        using var game = GameHost.InBase();
        StorySteps.GoTo(game, "Stop the strange riders");
        StorySteps.HearOut(game);
        StorySteps.Ride(game, "TriceratopsA");
        var (beaten, strong) = game.Do(static () =>
        {
            var strong = Keeping.Give("Trex", 2);
            strong.LevelUp(9);
            strong.SetIsSaddled(true);
            var foe = StorySteps.Placed[0].Get<BattleEntity>()!;
            Game.LocalDinoBattleEntity!.AddTargetter(foe.Object);
            return (Game.CurrentMountedDino!.dinoBlueprint, strong);
        });
        game.Frames(2);
        game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(StorySteps.Placed[0].Get<BattleEntity>(), 100000));
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 25));
        Assert.Equal("Stronger at home", game.Do(static () => DialogueManager.Instance!.currentConvo!.AssetName));
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        game.Run(3);

        game.Do(static () => StorySteps.Story.GoQuestAction(StorySteps.Quest));
        game.Run(1);
        Assert.Same(strong, game.Do(static () => StorySteps.Story.drawNavPath!.Target!.Get<Dino>()!.dinoBlueprint));
        game.Player.Press(Key.R);
        game.Run(2);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.CurrentMountedDino is not null, 5));
        Assert.Same(strong, game.Do(static () => Game.CurrentMountedDino!.dinoBlueprint));
        Assert.NotSame(strong, beaten);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Advice_that_has_waited_too_long_is_not_given(bool isStillTrue)
    {
        using var game = GameHost.InBase();
        StorySteps.GoTo(game, "Stop the strange riders");
        StorySteps.HearOut(game);
        StorySteps.Ride(game, "TriceratopsA");
        var strong = game.Do(static () =>
        {
            var strong = Keeping.Give("Trex", 2);
            strong.LevelUp(9);
            strong.SetIsSaddled(true);
            Game.LocalDinoBattleEntity!.AddTargetter(StorySteps.Placed[0]);
            return strong;
        });
        game.Frames(2);
        game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(StorySteps.Placed[0].Get<BattleEntity>(), 0.7f * Game.LocalDinoBattleEntity.GetMaxHP()));
        game.Run(0.3f);
        Assert.Contains("badly hurt", game.Told); // he has no time to read it

        game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(StorySteps.Placed[0].Get<BattleEntity>(), 100000));
        game.Run(0.2f);
        Assert.True(game.Player.RunUntil(static () => GameManager.Instance is { IsPlayerBeaten: false } && PlayerScreen.IsPlayerInWorld, 25));
        game.Do(() =>
        {
            Objects.First<ChatUI>()!.Show(); // nobody speaks meanwhile
            if (!isStillTrue) strong.Ride();
        });
        game.Run(2);
        Assert.DoesNotContain("badly hurt", game.Told);
        game.Do(static () => Objects.First<ChatUI>()!.Hide());
        Assert.Equal(isStillTrue, game.Player.RunUntil(static () => DialogueManager.Instance is { IsRunning: true, currentConvo.AssetName: "Stronger at home" }, 8));
        Assert.Equal(isStillTrue, game.Do(static () => DialogueManager.IsAnybodyTalking));
    }

    /// <summary>However high their levels are.</summary>
    [Theory]
    [InlineData("Defend the soup pot", 6)]
    [InlineData("Face the giants by the lake", 3)]
    public void Nobody_is_warned_of_a_fight_that_he_can_win(string fight, int levels)
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            var record = Keeping.Give("TriceratopsA");
            record.LevelUp(levels);
            record.SetIsSaddled(true);
            record.Ride();
        });
        game.Run(1);
        game.Do(static () =>
        {
            var mount = Game.LocalDinoBattleEntity!;
            while (mount.AbilityPoints > 0) mount.Spells[0].LevelUp();
        });
        StorySteps.GoTo(game, fight);
        StorySteps.HearOut(game);
        game.Run(0.5f);
        Assert.False(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 8));
    }

    [Theory]
    [InlineData(12, "Untaught before")]
    [InlineData(2, "Weaker before")]
    public void Before_a_fight_that_he_can_hardly_win_he_hears_what_helps(int level, string words)
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            game.Do(() =>
            {
                var record = Keeping.Give("TriceratopsA", level > 10 ? 2 : 1);
                record.LevelUp(level - record.Level);
                record.SetIsSaddled(true);
                record.Ride();
            });
            game.Run(1);
            StorySteps.GoTo(game, "Face the guards of the gate");
            StorySteps.HearOut(game);
            game.Run(0.5f);
            Assert.True(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 8));
            Assert.Equal(words, game.Do(() => DialogueManager.Instance!.currentConvo!.AssetName));
        }
        using var again = GameHost.InBase(saves: saves);
        again.Do(static () => HabitatManager.Instance.GetAllInhabitants()[0].Ride());
        Assert.False(again.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 8)); // he has heard it
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(13, 0)]
    public void Once_in_a_rank_he_hears_that_his_dinosaur_could_know_much_more(int learnt, int times)
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            var record = Keeping.Give("TriceratopsA", 3);
            record.LevelUp(24 - record.Level);
            record.SetIsSaddled(true);
            record.Ride();
        });
        game.Run(1);
        game.Do(() =>
        {
            var mount = Game.LocalDinoBattleEntity!;
            for (int i = 0; i < learnt; i++) mount.AllNonBasicAbilities().First(ability => ability.CanBeLearntBy(mount)).LevelUp();
        });
        int heard = 0;
        foreach (string task in new[] { "Keep watch: the quick ones", "Keep watch: the hill and its friends", "Keep watch: the one who sent them" })
        {
            StorySteps.GoTo(game, task);
            StorySteps.HearOut(game);
            game.Run(0.5f);
            if (game.Player.RunUntil(static () => DialogueManager.Instance is { IsRunning: true, currentConvo.AssetName: "Untaught before" }, 3)) heard++;
            game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        }
        Assert.Equal(times, heard);
    }
}
