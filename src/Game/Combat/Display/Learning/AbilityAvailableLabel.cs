namespace PexloGames;

/// <summary>Shows its children while the player's mount has ability points to spend.</summary>
public sealed class AbilityAvailableLabel : Component
{
    protected override void OnCreated() => Toggle(false);

    protected override void Tick() => Toggle(Game.LocalDinoBattleEntity is { AbilityPoints: > 0 });

    void Toggle(bool on)
    {
        for (int i = 0; i < Object.Children.Count; i++) Object.Children[i].ActiveSelf = on;
    }
}
