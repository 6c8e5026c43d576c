namespace PexloGames;

/// <summary>One command for each companion, by its name and its nickname.</summary>
public sealed class DevCompanions
{
    public DevCompanions(Action<string, Action> addCommand)
    {
        foreach (var template in Assets.Templates(CompanionManager.RESOURCE_PATH))
            if (template.Get<Companion>() is { } companion) addCommand("compy" + companion.nickname.ToLowerInvariant(), () => SpawnCompanion(companion));
    }

    static void SpawnCompanion(Companion template) => Game.LocalRider?.battleEntity.SpawnCompanion(template, null);
}
