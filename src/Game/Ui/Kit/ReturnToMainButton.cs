namespace PexloGames;

/// <summary>A button that shows the base from above.</summary>
public sealed class ReturnToMainButton : Component
{
    [ByName] public void ReturnToMain() => MainSceneUIManager.Instance?.ChangeView(ViewNames.Main);

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(ReturnToMain);
}
