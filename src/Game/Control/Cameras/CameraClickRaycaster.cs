namespace PexloGames;

/// <summary>Raises an event with the object that the player has clicked, or with nothing.</summary>
public sealed partial class CameraClickRaycaster : Component
{
    /// <summary>The layers that can be hit.</summary>
    public LayerMaskSO raycastLayerMaskSO = null!;
    public float raycastDist = 100;

    public Signal<RayHit> OnRaycastHit { get; } = new();
    public Signal OnRaycastMiss { get; } = new();

    Camera thisCamera = null!;

    protected override void OnCreated() => thisCamera = Object.Get<Camera>()!;
    protected override void OnEnabled() => HearWhileOn(InputReceiver.OnClickEvent, OnClickEvent);

    void OnClickEvent(Vector2 screenPoint)
    {
        var ray = thisCamera.RayThrough(screenPoint);
        if (!Physics.Ray(ray.From, ray.Direction, out var hit, raycastDist, raycastLayerMaskSO.layerMask, accepts: RaycastForInteractables.Clickable(ray))
            || RaycastForInteractables.IsForMount(ray, before: hit.Distance))
        {
            OnRaycastMiss.Raise();
            return;
        }
        Debug.Log($"<color=yellow>CameraClickRaycaster.{Object.Name} --></color> {hit.Object.Name}");
        OnRaycastHit.Raise(hit);
    }
}
