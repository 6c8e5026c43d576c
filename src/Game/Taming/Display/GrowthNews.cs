namespace PexloGames;

/// <summary>Tells what a level or an evolution has brought one of the player's dinosaurs, and where that leads.</summary>
public static class GrowthNews
{
    const string level = "Level {LEVEL}! {NEWS}. Health: {BEFORE} → {AFTER}";
    const string learnsWithKey = "It can learn something: press {Skills}", learnsOnPage = "It can learn something in the dino index";
    const string evolves = "It can evolve now";
    const string evolution = "Evo {EVO}! Keep feeding it. Highest level: {BEFORE} → {AFTER}";

    /// <summary>Levels that follow each other so quickly are told as one.</summary>
    const double secondsInRow = 6;

    sealed class Growth(PlayerDino dino, int from, double at)
    {
        public PlayerDino Dino => dino;
        public int From => from;
        public bool GoesOn => Time.RealSinceStart - at < secondsInRow;
    }

    /// <summary>What is told, or waits for its turn. Older news of the same dinosaur is not told any more.</summary>
    static readonly PerGame<Growth?> latest = new(() => null);

    public static void TellLevel(PlayerDino dino, OnLevelChangedData change)
    {
        if (change.newLevel <= change.previousLevel) return;

        int from = latest.Value is { GoesOn: true } last && last.Dino == dino ? last.From : change.previousLevel;
        var growth = latest.Value = new(dino, from, Time.RealSinceStart);
        var kind = dino.characterData;
        bool canEvolve = change.newLevel == dino.CurrentLevelCap && dino.CanEvolve();
        string leads = Terms.Say(canEvolve ? evolves : PlayerScreen.IsWorldInSight ? learnsWithKey : learnsOnPage);
        string news = Terms.Say(level, ("LEVEL", change.newLevel), ("NEWS", leads), ("BEFORE", (int)kind.CalculateTotalHealth(from)),
            ("AFTER", (int)kind.CalculateTotalHealth(change.newLevel)));
        Tell.News(news, () => (latest.Value == growth || latest.Value?.Dino != dino) && (canEvolve || dino.CurrentBattleEntity is not { AbilityPoints: 0 }));
    }

    public static void TellEvolution(PlayerDino dino)
    {
        int now = dino.CurrentEvolutionLevel;
        latest.Value = new(dino, 0, double.NegativeInfinity); // or the news that it can evolve might come again
        Tell.Player(Terms.Say(evolution, ("EVO", now), ("BEFORE", dino.EvolutionLevelCap(now - 1)), ("AFTER", dino.EvolutionLevelCap(now))));
    }
}
