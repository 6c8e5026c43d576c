namespace PexloGames;

/// <summary>Spends an ability point. A double click counts once, also while a lesson holds the time.</summary>
public sealed class UILevelUpButton : Component
{
    const double doubleTap = 0.15;

    double last_click = double.NegativeInfinity;

    [ByName]
    public void OnClick()
    {
        if (Time.RealSinceStart - last_click <= doubleTap) return;

        last_click = Time.RealSinceStart;
        Object.GetAbove<UIAbilityWindow>()?.OnLevelUp();
    }

    public void SetToGrey(bool grey) => Object.Get<Button>()!.Enabled = !grey;
}
