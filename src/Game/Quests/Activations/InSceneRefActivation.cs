namespace PexloGames;

/// <summary>Runs the activations on an object in an area, now and whenever the player returns there.</summary>
public sealed partial class InSceneRefActivation : QuestActivation
{
    /// <summary>The object with the <see cref="InSceneActivation"/>s.</summary>
    public SceneTransformExposedRef inSceneActivationRef = new();

    bool subscribedToSceneLoadedEvent;

    /// <summary>When they run: while the loading screen still covers the area.</summary>
    partial Signal<SceneReference> Moment { get; }

    /// <summary>True if one of them starts the talk of the group. False while the player is in another area.</summary>
    public bool LeadsToTalk => inSceneActivationRef.FindIn(Scenes.Active)?.GetAll<InSceneActivation>().Any(static activation => activation.LeadsToTalk) == true;

    /// <summary>The player may have left before he was there. Those who lead to the talk do nothing once he has heard it.</summary>
    public override void GoOn() => Activate();

    public override void StopActivation()
    {
        if (!subscribedToSceneLoadedEvent) return;

        subscribedToSceneLoadedEvent = false;
        Unhear(Moment, ActivateInScene);
    }

    protected override void ActivateImpl()
    {
        if (!inSceneActivationRef.IsSet) return;

        if (EnvironmentSceneChanger.instance is { IsOnTheWay: false } changer) ActivateInScene(changer.CurrentRoomScene);
        if (subscribedToSceneLoadedEvent) return;

        subscribedToSceneLoadedEvent = true;
        Hear(Moment, ActivateInScene);
    }

    void ActivateInScene(SceneReference scene)
    {
        if (inSceneActivationRef.scenePath != scene.ScenePath || ExposedReferenceManager.GetReferenceManagerForKey(scene.ScenePath) is not { } table) return;

        foreach (var activation in inSceneActivationRef.Resolve(table)?.GetAll<InSceneActivation>().ToArray() ?? []) activation.Activate(scene);
    }
}
