namespace PexloGames;

/// <summary>Bends the high grass around the player while he hides in it.</summary>
public sealed class GrassCollider : NetBehaviour
{
    /// <summary>How far from him the grass bends.</summary>
    public float radius = 1;

    // What the grass's shader asks for, and the patches of grass.
    public string shaderParameter = "_GrassPos";
    public string shaderKeyword = "_INTERACTIVE_FOLIAGE_ON";
    public string targetTag = "SneakGrass";

    readonly List<Collider> patches = [];
    float originalRadius;

    bool IsLocalPlayer => netView is { IsMine: true };

    public void SetRadius(float newRadius) => radius = newRadius;
    public void ResetRadius() => radius = originalRadius;

    protected override void OnCreated() => originalRadius = radius;

    protected override void OnEnabled()
    {
        if (IsLocalPlayer) Scenes.Loaded += OnSceneLoaded;
        else Enabled = false;
    }

    /// <summary>Who is switched off in the middle of the grass never hears that he left it.</summary>
    protected override void OnDisabled()
    {
        Scenes.Loaded -= OnSceneLoaded;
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

    /// <summary>Patches overlap: he comes out of the grass when he has left the last one.</summary>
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
