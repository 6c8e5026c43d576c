namespace PexloGames;

/// <summary>Saves the player's choice of a companion, and creates the companion of a fighter. Every game in the room creates its own copy.</summary>
public sealed class CompanionManager(BattleEntity entity)
{
    public const string RESOURCE_PATH = "Companions";

    const string selectedKey = "Selected_Companion";

    readonly List<Companion> companions = [];

    /// <summary>The one that is out now. While the player looks at others on a page, it may differ from the saved choice.</summary>
    public Companion? Present => companions.FirstOrDefault().Alive();

    public static Companion? SelectedCompanionPrefab => GetSelectedCompanionPrefab();

    /// <summary>Returns the component of the template, not of a living companion.</summary>
    public static Companion? GetSelectedCompanionPrefab() => LoadCompanionPrefab(Preferences.Plain.GetText(selectedKey));

    public static Companion? LoadCompanionPrefab(string? nickName) =>
        string.IsNullOrWhiteSpace(nickName) ? null
        : Assets.Templates(RESOURCE_PATH).Select(template => template.Get<Companion>()).FirstOrDefault(companion => companion?.nickname == nickName);

    /// <summary>True while nobody may see its owner, or it would show where he is.</summary>
    public bool IsHidden
    {
        get;
        set
        {
            field = value;
            Present?.Object.SetLayer((int)(value ? Layers.Invisible : Layers.Players), true);
        }
    }

    /// <summary>Null for no companion.</summary>
    public static void SetSelectedCompanion(Companion? companion) => Preferences.Plain.SetText(selectedKey, companion?.nickname ?? "");

    /// <summary>Creates the companion in all games, or only for one player who has just joined. Null removes it.</summary>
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

        // Its parent is that of the players, so that it stays when the area changes.
        var companion = Objects.Copy(template, NetInstantiateManager.instance?.Object);
        companion.Initialize(entity.Object);
        companions.Add(companion);
        if (IsHidden) IsHidden = true;
        if (entity.NetView is { IsMine: false, Owner: { } owner }) NetPlayersManager.instance?.AddOtherPlayerGo(owner, companion.Object);
    }

    public void DestroyAllCompanions()
    {
        foreach (var companion in companions) Objects.Destroy(companion.Alive()?.Object);
        companions.Clear();
    }

    /// <summary>The factor for this bonus; 1 without one.</summary>
    public float BuffAmount(CompanionBuff buff)
    {
        foreach (var companion in companions)
            if (companion.Buff == buff) return 1 + companion.BuffAmount * 0.01f;
        return 1;
    }

    public bool HasBuff(CompanionBuff buff) => BuffAmount(buff) > 1;
}
