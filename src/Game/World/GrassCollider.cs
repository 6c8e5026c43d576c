namespace PexloGames;

/// <summary>Bends the high grass around the player while he hides in it.</summary>
public sealed class GrassCollider : NetBehaviour
{
    /// <summary>How far around the player the grass bends.</summary>
    public float radius = 1;

    // The names that the grass's shader uses, and the tag of the grass.
    public string shaderParameter = "_GrassPos";
    public string shaderKeyword = "_INTERACTIVE_FOLIAGE_ON";
    public string targetTag = "SneakGrass";

    readonly List<Collider> patches = [];
    float originalRadius;

    bool IsLocalPlayer => netView is { IsMine: true };

    public void SetRadius(float newRadius) => radius = newRadius;
    public void ResetRadius() => radius = originalRadius;

    protected override void OnCreated() => originalRadius = radius;

    /// <summary>Only on while the player is in the grass.</summary>
    protected override void OnEnabled()
    {
        if (patches.Count > 0) HearWhileOn(Scenes.Loaded, OnSceneLoaded);
        else Enabled = false;
    }

    /// <summary>If the player is disabled inside the grass, the event for leaving it never comes.</summary>
    protected override void OnDisabled()
    {
        if (patches.Count > 0) ShaderGlobals.SetKeyword(shaderKeyword, false);
        patches.Clear();
    }

    protected override void LateTick() => ShaderGlobals.Set(shaderParameter, new Vector4(Object.Position, 1 / (radius * radius)));

    protected override void OnTriggerEnter(Collider other)
    {
        if (!IsLocalPlayer || other.Object.Tag != targetTag) return;

        if (!patches.Contains(other)) patches.Add(other);
        ShaderGlobals.SetKeyword(shaderKeyword, true);
        Enabled = true;
    }

    /// <summary>Patches of grass overlap. The player is outside when he has left the last one.</summary>
    protected override void OnTriggerExit(Collider other)
    {
        if (patches.Remove(other) && patches.Count == 0) LeaveGrass();
    }

    void OnSceneLoaded(Scene scene, LoadMode mode) => LeaveGrass();

    void LeaveGrass()
    {
        patches.Clear();
        ShaderGlobals.SetKeyword(shaderKeyword, false);
        Enabled = false;
    }
}
