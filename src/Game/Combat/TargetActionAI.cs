namespace PexloGames;

/// <summary>Walks the rider up to a target and lets it act there.</summary>
[Unfinished("it does not walk")]
public sealed class TargetActionAI : Component
{
    public void Initialize(JoypawnInputController joypawnInputController, MainViewNavigator mainViewNavigator) { }
    public void Cancel() { }
}
