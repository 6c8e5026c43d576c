namespace PexloGames;

/// <summary>Shows the amount of a supply and counts up or down when it changes.</summary>
public sealed class SupplyDisplayLabel : Component
{
    public Supply supply = null!;
    public NumberDisplayLabel numberDisplayLabel = null!;

    int currentDisplayedAmount;

    /// <summary>Shows changes that were made without updating the counters.</summary>
    public void Refresh() => CountTo(supply.Amount, from: currentDisplayedAmount);

    protected override void OnStarted()
    {
        Hear(supply.SupplyAmountChanged, OnSupplyAmountChanged);
        currentDisplayedAmount = supply.Amount;
        numberDisplayLabel.Initialize(supply.Amount);
        Hear(numberDisplayLabel.StartedLerping, PlayCounter);
        Hear(numberDisplayLabel.StoppedLerping, StopCounter);
    }

    void OnSupplyAmountChanged(object? sender, SupplyEventArgs change)
    {
        if (change.updateLabels) CountTo(change.Amount, from: change.PreviousAmount);
    }

    void CountTo(int amount, int from)
    {
        numberDisplayLabel.UpdateDisplay(from, amount, instantly: false);
        currentDisplayedAmount = amount;
    }

    static void PlayCounter() => SoundManager.Instance?.ToggleResourcesIncreasingLoop(true);
    static void StopCounter() => SoundManager.Instance?.ToggleResourcesIncreasingLoop(false);
}
