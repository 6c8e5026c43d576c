using System.Numerics;
using Engine;

/// <summary>Takes pictures from a fixed position, while the game continues with the player's own view.</summary>
sealed class HeldView : Component, ICameraListener
{
    public Vector3 place, sees;

    /// <summary>The object that the position follows. Both points are then relative to it.</summary>
    public SceneObject? with;

    (Vector3 Place, Quaternion Turn, SceneObject? Clears) own;

    void ICameraListener.OnPreCull()
    {
        var camera = Object.Get<Camera>()!;
        own = (Object.Position, Object.Rotation, camera.keepsInSight);
        Object.Position = place + (with.Alive()?.Position ?? default);
        Object.Rotation = Turn.Look(sees - place);
        camera.keepsInSight = null;
    }

    void ICameraListener.OnPostRender() => (Object.Position, Object.Rotation, Object.Get<Camera>()!.keepsInSight) = own;
}
