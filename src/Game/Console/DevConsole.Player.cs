/*
 * Changes the player's supplies, quests, experience and health, and sets the switches that other
 * code reads from the console's properties. Supplies go through Purse, crafting items through
 * Inventory and rank progress through Bank, each looked up anew at every use. Commands that need a
 * rider, a dinosaur or the crafting data do nothing while it is missing.
 */
namespace PexloGames;

// Commands for the player's supplies, progress and health.
partial class DevConsole
{
    const float fullHeal = 100000, secondsBetweenQuests = 0.5f;

    static SupplyContainer Purse => SupplyContainer.Instance;
    static PlayerXpBank Bank => OversightModel.Instance.PlayerXpBank;
    static CraftableContainer? Inventory => CraftingData.Instance?.CraftingResourcesAndCraftables;

    /// <summary>
    /// Food is kept as Meat and silver as Gold.
    /// </summary>
    public void AddFood(int value) => Add(Purse.Meat, value);
    public void AddSilver(int value) => Add(Purse.Gold, value);
    public void AddGems(int value) => Add(Purse.Gems, value);
    public void UseFood(int value) => Purse.Meat.UseSupply(value);
    public void UseSilver(int value) => Purse.Gold.UseSupply(value);
    public void UseGems(int value) => Purse.Gems.UseSupply(value);

    /// <summary>
    /// Only the items listed among the starting resources are changed, each by the full value.
    /// </summary>
    public void AddResources(int value)
    {
        if (Inventory is not { } inventory) return;

        foreach (var item in inventory.startingResources.Keys) inventory.AddAmount(item.Craftable, value);
    }

    public void UseResources(int value)
    {
        if (Inventory is not { } inventory) return;

        foreach (var item in inventory.startingResources.Keys) inventory.TakeAmount(item.Craftable, value);
    }

    /// <summary>
    /// Ignored unless the main scene is loaded.
    /// </summary>
    public void AddPlayerXP(int value)
    {
        if (Scenes.ByPath(SceneNames.MAIN_SCENE) is not null) Bank.AddPlayerXP(value);
    }

    public void SetDinoXP(int value) => (Game.CurrentOutOfHabitatDino.Alive()?.dinoBlueprint as PlayerDino)?.experienceBasedLeveller.SetXP(value);

    /// <summary>Does nothing any more, but testers still use the command.</summary>
    public void EvolveChar(int value) => Log.Info("Dinosaurs evolve on their own page.");

    /// <summary>The groups of a rank are counted from 1.</summary>
    public void SetQuest(int value)
    {
        var story = OversightModel.Instance.StoryQuestController;
        // The index stays within the rank's groups: with 4 groups, 6 gives index 3, and 0 gives
        // index 0. Without any groups the inner Math.Max keeps the upper bound at 0, because
        // Math.Clamp throws if it lies below the lower one.
        int groups = story.QuestsModel?.GetCurrentRankQuestList().levelQuests.Length ?? 0, done = Math.Clamp(value - 1, 0, Math.Max(0, groups - 1));
        story.SetCurrentQuestGroupIndex(done);
        Bank.InitialiseXP(done, groups);
    }

    public void SetLevel(int value) => Bank.DevSetPlayerLevel(value);

    public void AutoLevelDino(int value)
    {
        if (value > 0) (Game.CurrentMountedDino?.dinoBlueprint as PlayerDino)?.LevelUp(value);
    }

    /// <summary>
    /// Runs as a coroutine with a pause after each round, so CompleteQuests(3) spreads three rounds
    /// over time instead of one frame. With 0 or less nothing is completed.
    /// </summary>
    public void CompleteQuests(int value)
    {
        Start(OneAfterTheOther());

        IEnumerator<Wait> OneAfterTheOther()
        {
            for (int i = 0; i < value; i++)
            {
                questCompleter.CompleteCurrentQuests();
                yield return Wait.RealSeconds(secondsBetweenQuests);
            }
        }
    }

    /// <summary>
    /// Heals both the rider and the dinosaur being ridden, whatever the value; only the dinosaur's
    /// healing asks for a PvP update.
    /// </summary>
    public void Heal(int value)
    {
        if (Game.LocalRider is not { } rider) return;

        rider.MountedDino?.battleEntity?.ApplyHealing(fullHeal, showParticleAndSound: true, sendPvPUpdate: true);
        rider.battleEntity.ApplyHealing(fullHeal, showParticleAndSound: true, sendPvPUpdate: false);
    }

    public void Hurt(int value)
    {
        if (Game.LocalRider is not { } rider) return;

        // The ridden dinosaur takes the damage in place of its rider.
        var hurt = rider.MountedDino?.battleEntity ?? rider.battleEntity;
        hurt.ApplyDamage(hurt, value);
    }

    public void Invisible(int value) => PlayerIsInvisible = true;
    public void Visible(int value) => PlayerIsInvisible = false;
    public void Invincible(int value) => PlayerIsInvincible = value != 0;
    /// <summary>
    /// Here 0 turns the counters off, while for Invincible 0 ends the effect.
    /// </summary>
    public void SurvivalCounters(int value) => SurvivalCountersDisabled = value == 0;
    public void SetBool(int value) => TestBool = value > 0;
    public void FollowPlayer(int value) => Game.LocalRider?.ToggleLead();
    public void MoveToDefaultSpawn(int index) => PlayerSpawner.instance?.MovePlayerToSceneSpawnPoint(forceUseDefault: true);

    /// <summary>Limits the amount to what an integer can hold.</summary>
    static void Add(Supply supply, int value) => supply.AddSupply(Math.Min(value, int.MaxValue - supply.Amount), updateLabels: true);
}
