namespace PexloGames.Tests;

public class StoryTests
{
    static ProgressQuestController Story => OversightModel.Instance.StoryQuestController;

    [Fact]
    public void Every_group_of_the_story_begins_and_shows_the_way()
    {
        using var game = GameHost.InBase();
        var ranks = game.Do(() => Story.questListsForEachLevel.questListForEachLevel);
        for (int rank = 1; rank <= ranks.Length; rank++)
        {
            game.Do(() => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(rank));
            for (int group = 0; group < ranks[rank - 1].levelQuests.Length; group++)
            {
                if (group > 0) game.Do(() => Story.SetCurrentQuestGroupIndex(group));
                game.Run(1);
                game.Player.RunUntil(() => !SceneLoader.loadingScene, 30);
                foreach (var quest in ranks[rank - 1].levelQuests[group].questObjectives)
                {
                    game.Do(() => Story.GoQuestAction(quest));
                    game.Run(1);
                    string? target = game.Do(() => Story.drawNavPath.Alive()?.Target?.Path);
                    TestContext.Current.SendDiagnosticMessage($"{rank}.{group} {quest.AssetName}: {target}");
                    Console.WriteLine($"{rank}.{group} {quest.AssetName}: {target}");
                }
            }
        }
    }
}
