namespace PexloGames;

/// <summary>Knows which companion the player has chosen, and brings out a fighter's own. Every game in the room has its own copy of it.</summary>
public sealed class CompanionManager(BattleEntity entity)
{
    public const string RESOURCE_PATH = "Companions";

    const string selectedKey = "Selected_Companion";

    readonly List<Companion> companions = [];

    public static Companion? SelectedCompanionPrefab => GetSelectedCompanionPrefab();

    /// <summary>The template's own component, not a living one.</summary>
    public static Companion? GetSelectedCompanionPrefab() => LoadCompanionPrefab(Preferences.Plain.GetText(selectedKey));

    public static Companion? LoadCompanionPrefab(string? nickName) =>
        string.IsNullOrWhiteSpace(nickName) ? null
        : Assets.Templates(RESOURCE_PATH).Select(template => template.Get<Companion>()).FirstOrDefault(companion => companion?.nickname == nickName);

    /// <summary>With null the player goes alone.</summary>
    public static void SetSelectedCompanion(Companion? companion) => Preferences.Plain.SetText(selectedKey, companion?.nickname ?? "");

    /// <summary>Tells everybody, or the one who has just come. With null it goes.</summary>
    public void SpawnCompanion(Companion? companion, NetPlayer? player)
    {
        if (player is null) DestroyAllCompanions();
        if (entity.NetView is not { } view)
        {
            if (companion is not null) SpawnCompanionRPC(companion.nickname);
        }
        else if (companion is null) view.Call(nameof(BattleEntity.DestroyCompanionRPC), To.All);
        else if (player is null) view.Call(nameof(BattleEntity.SpawnCompanionRPC), To.All, companion.nickname);
        else view.Call(nameof(BattleEntity.SpawnCompanionRPC), player, companion.nickname);
    }

    public void SpawnCompanionRPC(string companionName)
    {
        DestroyAllCompanions();
        if (LoadCompanionPrefab(companionName) is not { } template) return;

        // Where the players are, so that it travels with them.
        var companion = Objects.Copy(template, NetInstantiateManager.instance?.Object);
        companion.Initialize(entity.Object);
        companions.Add(companion);
        if (entity.NetView is { IsMine: false, Owner: { } owner }) NetPlayersManager.instance?.AddOtherPlayerGo(owner, companion.Object);
    }

    public void DestroyAllCompanions()
    {
        foreach (var companion in companions) Objects.Destroy(companion.Alive()?.Object);
        companions.Clear();
    }

    /// <summary>What it multiplies by; 1 without such a companion.</summary>
    public float BuffAmount(CompanionBuff buff)
    {
        foreach (var companion in companions)
            if (companion.Buff == buff) return 1 + companion.BuffAmount * 0.01f;
        return 1;
    }

    public bool HasBuff(CompanionBuff buff) => BuffAmount(buff) > 1;
}
