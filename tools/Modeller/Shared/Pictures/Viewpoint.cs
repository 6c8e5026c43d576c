namespace Modeller;

/// <summary>Where a picture is taken from. The field of view is narrow, so that shapes keep their proportions.</summary>
sealed class Viewpoint
{
    const float halfView = 12 * MathF.PI / 180;

    readonly Vector3 eye, right, up, forward;
    readonly float zoom;

    public Vector3 Eye => eye;

    Viewpoint(Vector3 target, Vector3 toEye, float distance)
    {
        eye = target + toEye * distance;
        forward = -toEye;
        right = Vector3.Cross(forward, Vector3.UnitY).Normalised();
        up = Vector3.Cross(right, forward);
        zoom = 1 / MathF.Tan(halfView);
    }

    /// <summary>Yaw 0 looks into the model's face, 90 at its left side; the points fill the picture.</summary>
    public static Viewpoint Around(IReadOnlyCollection<Vector3> points, float yaw, float pitch, float aspect, float margin = 1.08f)
    {
        var (sinYaw, cosYaw) = MathF.SinCos(yaw * MathF.PI / 180);
        var (sinPitch, cosPitch) = MathF.SinCos(pitch * MathF.PI / 180);
        var toEye = new Vector3(sinYaw * cosPitch, sinPitch, cosYaw * cosPitch);
        Vector3 low = points.Aggregate(Vector3.Min), high = points.Aggregate(Vector3.Max), target = (low + high) / 2;
        float distance = Vector3.Distance(low, high) * 2.5f;
        for (int round = 0; round < 8; round++)
        {
            var view = new Viewpoint(target, toEye, distance);
            var seen = points.Select(view.See).ToList();
            Vector3 least = seen.Aggregate(Vector3.Min), most = seen.Aggregate(Vector3.Max);
            target += (view.right * (least.X + most.X) + view.up * (least.Y + most.Y)) / 2 * distance / view.zoom;
            distance *= MathF.Max((most.X - least.X) / aspect, most.Y - least.Y) / 2 * margin;
        }
        return new(target, toEye, distance);
    }

    /// <summary>Right and up from the picture's middle, 1 at its upper edge, and the distance.</summary>
    public Vector3 See(Vector3 place)
    {
        var way = place - eye;
        float distance = Vector3.Dot(way, forward);
        return new(Vector3.Dot(way, right) / distance * zoom, Vector3.Dot(way, up) / distance * zoom, distance);
    }

    /// <summary>The direction in which a point of the picture lies.</summary>
    public Vector3 Toward(float x, float y) => (forward + (right * x + up * y) / zoom).Normalised();
}
