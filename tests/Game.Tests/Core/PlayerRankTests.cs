namespace PexloGames.Tests;

public class PlayerRankTests
{
    [Fact]
    public void Enough_experience_raises_the_rank_by_one()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var bank = new PlayerXpBank();
            List<string> told = [];
            bank.PlayerLevelChanged.Add((_, rank) => told.Add($"rank {rank.ID}"));
            bank.PlayerXPValueChanged.Add(() => told.Add("xp"));

            bank.AddPlayerXP(9);
            bank.AddPlayerXP(500);
            bank.AddPlayerXP(-1);
            Assert.Equal(["xp", "rank 2", "xp"], told);
            Assert.Equal(2, new PlayerXpBank().PlayerLevel);

            bank.DevSetPlayerLevel(11);
            bank.InitialiseXP(2, 5);
            Assert.Equal((240, 600), (bank.CurrentXpForLevel, bank.TotalXpForLevel));

            bank.DevSetPlayerLevel(40);
            bank.AddPlayerXP(100000);
            Assert.Equal(33, bank.PlayerLevel);
        });
    }

    [Fact]
    public void Who_had_come_further_than_the_new_quests_goes_back_once()
    {
        using var game = new GameHost();
        game.Expect("Setting back to 10");
        game.Do(() =>
        {
            Keeping.Store.SetInt("PlayerLevel", 14);
            Assert.Equal(10, new PlayerXpBank().PlayerLevel);
            Assert.Equal((10, 6), (Keeping.Store.GetInt("PlayerLevel"), Keeping.Store.GetInt("ProgQuestGroupIndex")));

            Keeping.Store.SetInt("PlayerLevel", 14);
            Assert.Equal(14, new PlayerXpBank().PlayerLevel);
        });
    }
}
