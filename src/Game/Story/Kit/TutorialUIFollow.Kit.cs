namespace PexloGames;

public static partial class TutorialUIFollow
{
    /// <summary>Turns the object so that its upper side points at the target.</summary>
    public static void UpdateRotation(Vector3 targetPos, SceneObject objectToUpdate)
    {
        var way = targetPos - objectToUpdate.Position;
        objectToUpdate.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X) - MathF.PI / 2);
    }
}
