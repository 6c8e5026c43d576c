namespace PexloGames;

/// <summary>Shows the amount of a supply and counts up or down when it changes.</summary>
public sealed class SupplyDisplayLabel : Component
{
    public Supply supply = null!;
    public NumberDisplayLabel numberDisplayLabel = null!;

    /// <summary>
    /// True beside the world: it leaves out what the popup of a new rank will hand over. Where the player can spend something, he sees all
    /// that he has.
    /// </summary>
    public bool waitsForRank;

    int currentDisplayedAmount;
    bool hasChanged;

    /// <summary>So much is left out until the player has seen what he gets it for.</summary>
    public int Withheld
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>Shows changes that were made without updating the counters.</summary>
    public void Refresh()
    {
        if (currentDisplayedAmount != Due) CountTo(Due, from: currentDisplayedAmount);
    }

    protected override void OnStarted()
    {
        Hear(supply.SupplyAmountChanged, OnSupplyAmountChanged);
        if (waitsForRank) Hear(RankUpManager.Instance?.HandedOver, OnHandedOver);
        currentDisplayedAmount = Due;
        numberDisplayLabel.Initialize(Due);
        Hear(numberDisplayLabel.StartedLerping, PlayCounter);
        Hear(numberDisplayLabel.StoppedLerping, StopCounter);
    }

    protected override void OnEnabled()
    {
        if (!waitsForRank) RankUpManager.Instance?.ShowAll();
    }

    protected override void LateTick()
    {
        if (!hasChanged) return;

        hasChanged = false;
        Refresh();
    }

    int Due => Math.Max(0, supply.Amount - Withheld - (waitsForRank && RankUpManager.Instance is { } ranks ? ranks.KeptBack(supply) : 0));

    void OnSupplyAmountChanged(object? sender, SupplyEventArgs change)
    {
        if (!change.updateLabels) return;

        if (!waitsForRank) CountTo(change.Amount, from: change.PreviousAmount);
        else if (Object.IsActive) hasChanged = true; // a new rank changes it several times, and keeps back the sum
        else Refresh();
    }

    /// <summary>The player sees it grow, as soon as he sees the counter again. Some of what comes with a new rank is given later in this frame.</summary>
    void OnHandedOver()
    {
        if (Due < currentDisplayedAmount && !Object.IsActive) Refresh();
        else hasChanged = true;
    }

    void CountTo(int amount, int from)
    {
        numberDisplayLabel.UpdateDisplay(from, amount, instantly: false);
        currentDisplayedAmount = amount;
    }

    static void PlayCounter() => SoundManager.Instance?.ToggleResourcesIncreasingLoop(true);
    static void StopCounter() => SoundManager.Instance?.ToggleResourcesIncreasingLoop(false);
}
