namespace PexloGames;

/// <summary>Tells what a level or an evolution has brought one of the player's dinosaurs, and where that leads.</summary>
public static class GrowthNews
{
    const string level = "Level {LEVEL}! Health {AFTER} instead of {BEFORE}.";
    const string learnsWithKey = "It can learn something: press K", learnsOnPage = "It can learn something, under Abilities", evolves = "It can evolve now!";
    const string evolution = "Evolution {EVO}! It can now reach level {AFTER} instead of {BEFORE}. Feed it on";

    /// <summary>The last message: who has grown, from which level on, and its words on the screen.</summary>
    static readonly PerGame<(PlayerDino? Dino, int From, SceneObject? Words)> told = new(() => default);

    /// <summary>Levels that come one after another are told as one.</summary>
    public static void TellLevel(PlayerDino dino, OnLevelChangedData change)
    {
        if (change.newLevel <= change.previousLevel || UIFramework.Instance is not { } screen) return;

        int from = change.previousLevel;
        if (told.Value is var (last, first, words) && last == dino && words.Alive() is not null && words == screen.CurrentInfo)
        {
            from = first;
            screen.EndInfo();
        }
        var kind = dino.characterData;
        string brings = Terms.Say(level,
            ("LEVEL", change.newLevel), ("BEFORE", (int)kind.CalculateTotalHealth(from)), ("AFTER", (int)kind.CalculateTotalHealth(change.newLevel)));
        string leads = Terms.Say(change.newLevel == dino.CurrentLevelCap && dino.CanEvolve() ? evolves
            : PlayerScreen.IsWorldInSight ? learnsWithKey : learnsOnPage);
        bool isFree = !screen.IsShowingInfo;
        screen.ShowNews($"{brings} {leads}");
        told.Value = (dino, from, isFree ? screen.CurrentInfo : null);
    }

    public static void TellEvolution(PlayerDino dino)
    {
        int now = dino.CurrentEvolutionLevel;
        Tell.Nothing(); // or the news that it can evolve might come again
        Tell.Player(Terms.Say(evolution, ("EVO", now), ("BEFORE", dino.EvolutionLevelCap(now - 1)), ("AFTER", dino.EvolutionLevelCap(now))));
    }
}
