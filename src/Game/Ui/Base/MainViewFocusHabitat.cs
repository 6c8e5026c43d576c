namespace PexloGames;

/// <summary>A button that shows the player's first habitat.</summary>
public sealed class MainViewFocusHabitat : Component
{
    [ByName]
    public void GoToTarget()
    {
        if (HabitatManager.Instance?.builtHabitatsInScene is not [var habitat, ..])
        {
            Debug.Log("Player has no Habitats built!");
            return;
        }
        if (MainSceneUIManager.Instance is not { } manager) return;

        if (!manager.IsShowingView(ViewNames.Main)) manager.ChangeView(ViewNames.Main);
        manager.mainViewNavigator?.MoveToLookAt(habitat.Object);
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(GoToTarget);
}
