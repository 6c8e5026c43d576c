using System.Numerics;
using Engine;

/// <summary>Beside the main camera: pictures are taken from one place, while the game goes on as if the player still looked from his own.</summary>
sealed class HeldView : Component, ICameraListener
{
    public Vector3 place, sees;

    /// <summary>Whom it goes along with: then both places are seen from him.</summary>
    public SceneObject? with;

    (Vector3 Place, Quaternion Turn, SceneObject? Clears) own;

    void ICameraListener.OnPreCull()
    {
        var camera = Object.Get<Camera>()!;
        own = (Object.Position, Object.Rotation, camera.keepsInSight);
        (Object.Position, Object.Rotation, camera.keepsInSight) = (place + (with.Alive()?.Position ?? default), Turn.Look(sees - place), null);
    }

    void ICameraListener.OnPostRender() => (Object.Position, Object.Rotation, Object.Get<Camera>()!.keepsInSight) = own;
}
