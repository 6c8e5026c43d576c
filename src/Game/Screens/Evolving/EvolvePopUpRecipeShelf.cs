/*
 * Deals the requirements out to the slots in order. Null leaves the slots as they are.
 */
namespace PexloGames;

/// <summary>A row with the supplies for one step of an evolution.</summary>
public sealed class EvolvePopUpRecipeShelf : Component
{
    public EvolveIngredientSlot[] resourceSlots = [];

    public void Refresh(EvolutionRequirements? requirements)
    {
        if (requirements is null) return;

        int i = 0;
        foreach (var (supply, amount) in requirements.GetRequirements())
        {
            if (i == resourceSlots.Length)
            {
                Debug.LogError("Requirements for evolution exceed the amount of resource slots available!", this);
                return;
            }
            // The slot is picked before i++ takes effect: slot 0 gets offset 0, slot 1 offset 1,
            // and so each counts a little longer.
            resourceSlots[i].Refresh(supply, amount, i++, isImmediate: false);
        }
    }
}
