namespace PexloGames;

/// <summary>The one loading screen. It covers the display in every change of scenes and tells when it does.</summary>
[Unfinished("covers nothing yet")]
public sealed class LoadingScreenController : Component
{
    static readonly PerGame<LoadingScreenController?> live = new(() => null);

    public static LoadingScreenController? Instance => live.Value.Alive();

    /// <summary>A change of areas begins.</summary>
    public event Action? OnZoneLoadScreenShow;
    public event Action? OnFadeInStart;
    public event Action? OnFadeOutComplete;

    public bool IsShowing { get; private set; }

    public void InitAsApplicationLoad() { }
    public void InitAsZoneLoad()
    {
        OnZoneLoadScreenShow?.Invoke();
        OnFadeInStart?.Invoke();
    }
    public void InitAsLobbyLoad() { }
    public void SetProgression(string stage, float progress, float maxProgress) { }
    public void FadeOut() => OnFadeOutComplete?.Invoke();

    /// <summary>Once, when the next entry has covered the display.</summary>
    public void AddFadeInCallback(Action action) { }

    /// <summary>Once, when the next fade-out lets the player see.</summary>
    public void AddFadeOutCallback(Action action) { }
    public void RemoveFadeOutCallback(Action action) { }
    public void DoApplicationToAccountSetupTransition() { }
    public void DoApplicationToGameTransition() { }
    public void DestroyInstance() => Objects.Destroy(Object);
    public void FailedToConnectToInternet() { }

    protected override void OnCreated() => live.Value = this;
}
