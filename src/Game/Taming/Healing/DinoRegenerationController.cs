namespace PexloGames;

/// <summary>
/// Lets the player's dinosaurs recover for the time they spend in their habitats, including time in other areas and with the game
/// closed. Time outside does not count. Recovery is unlocked at the third rank.
/// </summary>
public sealed class DinoRegenerationController : Component
{
    const int CAN_REGEN_RANK = 3;

    readonly Dictionary<int, PlayerDinoData> playerDinoDatabase = [];
    DinoRegenerator dinoRegenerator = null!;

    static PlayerXpBank Rank => OversightModel.Instance.PlayerXpBank;

    protected override void OnCreated()
    {
        dinoRegenerator = Object.Get<DinoRegenerator>()!;
        Hear(dinoRegenerator.OnHealTick, RememberHealing);
        Hear(HabitatManager.OnDinoAdded, Welcome);
        Hear(HabitatManager.OnDinoRemoved, SayGoodbye);
        Hear(HabitatManager.OnInhabitantCountChanged, HearFromHome);
        Hear(HabitatManager.OnInitialized, HearFromHome);
    }

    protected override void OnStarted()
    {
        if (Rank.PlayerLevel >= CAN_REGEN_RANK) return;

        Hear(Rank.PlayerLevelChanged, BeginWithRank);
        dinoRegenerator.Enabled = false;
        Debug.Log($"Player's level is under {CAN_REGEN_RANK}. DinoRegenerator has been disabled!");
    }

    /// <summary>All dinosaurs count as being at home while the game is closed or in the background.</summary>
    protected override void OnPaused(bool isPaused)
    {
        foreach (var data in playerDinoDatabase.Values)
        {
            bool isOutside = !isPaused && HabitatManager.Instance is { } home && home.GetInhabitant(data.Id) is { } dino
                && !home.habitatFacility.GetEntityIsPresent(dino);
            if (isPaused && data.OutsideHabitat || isOutside) data.Save(isOutside);
            else if (!isPaused) HealForTimeSince(data);
        }
    }

    protected override void OnQuitting() => OnPaused(true);

    void BeginWithRank(object? sender, IntIdEventArgs rank)
    {
        if (rank.ID < CAN_REGEN_RANK) return;

        Unhear(Rank.PlayerLevelChanged, BeginWithRank);
        dinoRegenerator.Enabled = true;
        foreach (var data in playerDinoDatabase.Values) data.Save(data.OutsideHabitat);
        Debug.Log($"Player is above {CAN_REGEN_RANK - 1}. Enabling the DinoRegenrator!");
    }

    void Welcome(Dino dino)
    {
        dinoRegenerator.AddDinoToRegenerate(dino);
        if (dino.dinoBlueprint is not PlayerDino { FacilityEntityID: var id }) return;

        var data = DataOf(id);
        data.Dino = dino;
        HealForTimeSince(data);
        data.Save(outside: false);
    }

    void SayGoodbye(Dino dino, bool removedPermanantly)
    {
        dinoRegenerator.RemoveDinoToRegenrate(dino);
        if (dino.dinoBlueprint is not PlayerDino { FacilityEntityID: var id }) return;

        if (!playerDinoDatabase.TryGetValue(id, out var data)) Debug.Log("Dino wasn't registered...");
        else if (removedPermanantly)
        {
            playerDinoDatabase.Remove(id);
            data.Delete();
        }
        else data.Save(outside: true);
    }

    PlayerDinoData DataOf(int id) => playerDinoDatabase.TryGetValue(id, out var known) ? known : playerDinoDatabase[id] = new(id);

    /// <summary>
    /// While the base is not loaded, dinosaurs come and go without <see cref="HabitatManager.OnDinoAdded"/>, so their presence is
    /// checked here. After a change of rooms the player may be elsewhere before he has been in the base.
    /// </summary>
    void HearFromHome()
    {
        if (HabitatManager.Instance is not { builtHabitatsInScene.Count: 0 } home) return;

        foreach (var dino in home.GetAllInhabitants())
        {
            var data = DataOf(dino.FacilityEntityID);
            bool goesOut = !home.habitatFacility.GetEntityIsPresent(dino);
            if (goesOut == data.OutsideHabitat) continue;

            if (goesOut) data.Dino = Game.CurrentOutOfHabitatDino;
            HealForTimeSince(data);
            data.Save(goesOut);
        }
    }

    void RememberHealing(Dino dino)
    {
        if (dino.dinoBlueprint is not PlayerDino { FacilityEntityID: var id }) return;

        if (playerDinoDatabase.TryGetValue(id, out var data)) data.Save(data.OutsideHabitat);
        else Debug.Log("Healed a dino that wasn't even in the database?");
    }

    void HealForTimeSince(PlayerDinoData data)
    {
        if (data.OutsideHabitat || data.Dino is null || data.DateLastHealed is not { } last || Rank.PlayerLevel < CAN_REGEN_RANK) return;

        dinoRegenerator.HealDinoForDuration(data.Dino, MathF.Max(0, (float)(TimeProvider.Now - last).TotalSeconds));
        data.Save(outside: false);
    }

    /// <summary>The saved times of one dinosaur: when it was healed last, and whether it is outside.</summary>
    sealed class PlayerDinoData(int id)
    {
        readonly string dateKey = "PLAYERDINO_LAST_REGEN_DATE_" + id, outsideKey = "PLAYERDINO_OUTSIDE_HABITAT_DATE_" + id;

        public int Id => id;
        public Dino? Dino { get => field.Alive(); set; }

        /// <summary>Null if the dinosaur was never saved here.</summary>
        public DateTime? DateLastHealed => DateText.Read(Preferences.Plain.GetText(dateKey));
        public bool OutsideHabitat => Preferences.Plain.GetBool(outsideKey);

        /// <summary>Saves the present time as the beginning of the next recovery.</summary>
        public void Save(bool outside)
        {
            Preferences.Plain.SetText(dateKey, DateText.Write(TimeProvider.Now));
            Preferences.Plain.SetBool(outsideKey, outside);
        }

        public void Delete()
        {
            Preferences.Plain.Delete(dateKey);
            Preferences.Plain.Delete(outsideKey);
        }
    }
}
