namespace PexloGames;

/// <summary>A command for every companion there is: "compy" and its nickname bring it out.</summary>
public sealed class DevCompanions
{
    public DevCompanions(Action<string, Action> addCommand)
    {
        foreach (var template in Assets.Templates(CompanionManager.RESOURCE_PATH))
            if (template.Get<Companion>() is { } companion) addCommand("compy" + companion.nickname.ToLowerInvariant(), () => SpawnCompanion(companion));
    }

    static void SpawnCompanion(Companion template) => Game.LocalRider?.battleEntity.SpawnCompanion(template, null);
}
