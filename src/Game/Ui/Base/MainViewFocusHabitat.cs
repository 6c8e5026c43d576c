/*
 * Shows the first entry of the built habitats from above when the button beside it is clicked, or
 * tells the player that there is none.
 */
namespace PexloGames;

/// <summary>A button that moves the camera to the player's first habitat.</summary>
public sealed class MainViewFocusHabitat : Component
{
    [ByName]
    public void GoToTarget()
    {
        if (HabitatManager.Instance is not { } habitats) return;

        // Null and an empty list both fail this pattern.
        if (habitats.builtHabitatsInScene is not [var habitat, ..])
        {
            Debug.Log("Player has no Habitats built!");
            Tell.Player("You don't have a habitat. You can build one under Crafting");
            return;
        }
        MainSceneUIManager.Instance?.ShowFromAbove(habitat.Object);
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(GoToTarget);
}
