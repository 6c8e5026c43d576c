namespace PexloGames;

/// <summary>The edge of an area: whoever walks into it is asked where to go.</summary>
public sealed class ChangeSceneCollider : Component
{
    protected override void OnStarted() => EnvironmentSceneChanger.instance?.ChangeSceneGates.Add(this);
    protected override void OnDestroyed() => EnvironmentSceneChanger.instance?.ChangeSceneGates.Remove(this);

    protected override void OnTriggerEnter(Collider other)
    {
        if (Enabled && LocalPlayer.Is(other) && other.Object.GetAbove<JoyPawn>() is { isFlying: false }) Objects.First<ZoneSelectPopup>()?.Show();
    }
}
