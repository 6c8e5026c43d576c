
namespace Modeller.Land;

/// <summary>A corner of a triangle as the game draws it. Gloss above 1 means that the place shines by itself.</summary>
public record struct Corner(Vector3 Position, Vector3 Normal, Vector3 Colour, float Sway, float Gloss, float Shade = 1);

/// <summary>
/// Triangles under construction, in the game's space: x right, y up, z forward.
/// A triangle is seen from the side that cross(b - a, c - a) points to.
/// </summary>
public sealed partial class Shape
{
    const float shining = 2;

    readonly Matrix4x4 place;

    public Shape(int seed = 1) : this([], Matrix4x4.Identity, new Dice(seed)) { }

    Shape(List<Corner> corners, Matrix4x4 place, Dice dice)
    {
        Corners = corners;
        this.place = place;
        Dice = dice;
    }

    public List<Corner> Corners { get; }
    public Dice Dice { get; }

    /// <summary>How far the wind moves what is added now: 0 stands still, 1 is a leaf.</summary>
    public float Sway { get; set; }
    public float Gloss { get; set; } = 0.08f;
    public bool Shines { get => Gloss >= shining; set => Gloss = value ? shining : 0.08f; }

    /// <summary>Normals of everything that is added now point away from this centre, so that it looks round.</summary>
    public Vector3? RoundAbout { get; set; }
    public float Roundness { get; set; } = 0.6f;

    public int Triangles => Corners.Count / 3;

    /// <summary>The same triangles, seen from a place of their own: what is built there stands here.</summary>
    public Shape At(Vector3 position, float yaw = 0, float scale = 1) =>
        Within(Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(position));

    public Shape Within(Matrix4x4 inner) => new(Corners, inner * place, Dice) { Sway = Sway, Gloss = Gloss };

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 colourA, Vector3 colourB, Vector3 colourC, Vector3? normal = null)
    {
        var face = Vector3.Cross(b - a, c - a);
        if (face.LengthSquared() < 1e-12f) return;

        face = normal ?? face / face.Length();
        Add(a, face, colourA);
        Add(b, face, colourB);
        Add(c, face, colourC);
    }

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 colour) => Triangle(a, b, c, colour, colour, colour);

    /// <summary>Four corners in turn, the first two at the foot.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 low, Vector3 high)
    {
        Triangle(a, b, c, low, low, high);
        Triangle(a, c, d, low, high, high);
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Paint paint) => Quad(a, b, c, d, paint.Low, paint.High);

    /// <summary>Seen from both sides, like cloth.</summary>
    public void Sheet(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 low, Vector3 high)
    {
        Quad(a, b, c, d, low, high);
        Quad(b, a, d, c, low * 0.86f, high * 0.86f);
    }

    public static Vector3 Unit(Vector3 v)
    {
        float length = v.Length();
        return length < 1e-6f ? Vector3.UnitY : v / length;
    }

    void Add(Vector3 position, Vector3 normal, Vector3 colour)
    {
        if (RoundAbout is { } centre) normal = Unit(Vector3.Lerp(normal, Unit(position - centre), Roundness));
        Corners.Add(new(Vector3.Transform(position, place), Unit(Vector3.TransformNormal(normal, place)), Vector3.Clamp(colour, Vector3.Zero, Vector3.One),
            Sway, Gloss));
    }
}
