using System.Collections.Immutable;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The flat part of a picture: textured and coloured triangles, clipped to rectangles, and lines of text. It is filled anew whenever
/// something changed and drawn as it is every time. All places are pixels of the screen, counted from its lower left corner.
/// </summary>
public sealed class DrawList
{
    /// <summary>The indices of the usual shapes, whose corners go round them.</summary>
    internal static ReadOnlySpan<ushort> Quad => round.AsSpan();
    internal static ReadOnlySpan<ushort> Triangle => Quad[..3];

    static readonly ImmutableArray<ushort> round = [0, 1, 2, 0, 2, 3];

    readonly List<DrawVertex> vertices = [];
    readonly List<ushort> indices = [];
    readonly List<DrawCall> calls = [];
    DrawState state = new();

    /// <summary>The last call is known to be one of triangles with the present state.</summary>
    bool goesOn;

    public ReadOnlySpan<DrawVertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<ushort> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>In drawing order: by queue, and within one as they were added.</summary>
    public ReadOnlySpan<DrawCall> Calls => CollectionsMarshal.AsSpan(calls);

    /// <summary>Counts the changes, so that what lies on the card is only sent again when needed.</summary>
    public int Version { get; private set; }

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
        calls.Clear();
        (state, goesOn) = (new(), false);
        Version++;
    }

    /// <summary>Holds for what is added from now on. What shares all of it becomes one call.</summary>
    public void Use(in DrawState next) => (state, goesOn) = (next, false);

    /// <summary>Any triangles; the indices count from the first of these vertices.</summary>
    public void Add(ReadOnlySpan<DrawVertex> corners, ReadOnlySpan<ushort> triangles)
    {
        ref var call = ref CallFor(corners.Length);
        int first = vertices.Count - call.FirstVertex;
        vertices.AddRange(corners);
        foreach (ushort index in triangles) indices.Add((ushort)(first + index));
        call.IndexCount += triangles.Length;
        Version++;
    }

    /// <summary>An upright rectangle with a part of the texture; its uv runs from the upper left corner downward.</summary>
    public void Add(Rect place, Rect uv, Rgba colour) => Add(place, uv, colour, colour);

    /// <summary>As above, with another colour at the bottom.</summary>
    public void Add(Rect place, Rect uv, Rgba top, Rgba bottom) =>
        Add([
            new(new(place.X, place.Y + place.Height), new(uv.X, uv.Y), top),
            new(new(place.X + place.Width, place.Y + place.Height), new(uv.X + uv.Width, uv.Y), top),
            new(new(place.X + place.Width, place.Y), new(uv.X + uv.Width, uv.Y + uv.Height), bottom),
            new(new(place.X, place.Y), new(uv.X, uv.Y + uv.Height), bottom),
        ], Quad);

    /// <summary>One line of text. Its place is the left end of the line on which the letters stand.</summary>
    public void Add(TextRun text)
    {
        calls.Add(new DrawCall { State = state, FirstVertex = vertices.Count, FirstIndex = indices.Count, Text = text });
        goesOn = false;
        Version++;
    }

    ref DrawCall CallFor(int corners)
    {
        bool fits = (goesOn || Calls is [.., { Text: null } last] && last.State == state)
            && vertices.Count - Calls[^1].FirstVertex + corners <= ushort.MaxValue;
        if (!fits) calls.Add(new DrawCall { State = state, FirstVertex = vertices.Count, FirstIndex = indices.Count });
        goesOn = true;
        return ref CollectionsMarshal.AsSpan(calls)[^1];
    }
}

public readonly record struct DrawVertex(Vector2 Position, Vector2 Uv, Rgba Colour);

/// <summary>How a part of the list is drawn.</summary>
public readonly record struct DrawState
{
    public DrawState() { }

    /// <summary>None is plain colour.</summary>
    public Texture? Texture { get; init; }

    /// <summary>Nothing outside is drawn.</summary>
    public Rect? Clip { get; init; }

    /// <summary>
    /// Models and particles that the same camera sees are drawn in between, by the render queue of their materials. Calls must be added
    /// with rising queues.
    /// </summary>
    public int Queue { get; init; } = 3000;

    /// <summary>1 is full colour, 0 grey.</summary>
    public float Saturation { get; init; } = 1;

    public Stencil? Stencil { get; init; }
}

/// <summary>A part of a texture laid over a place of the screen. What is drawn through it shows as far as it is opaque there, and nowhere else.</summary>
public readonly record struct Stencil(Texture Texture, Rect Uv, Rect Place);

public record struct DrawCall
{
    public DrawState State { get; init; }

    /// <summary>The call's indices count from here.</summary>
    public int FirstVertex { get; init; }
    public int FirstIndex { get; init; }
    public int IndexCount { get; set; }

    /// <summary>Set if the call is a line of text.</summary>
    public TextRun? Text { get; init; }
}

/// <summary>The size is the height of an em in pixels. A halo is a soft shadow that keeps words readable over the world.</summary>
public readonly record struct TextRun(string Text, Vector2 Place, FontWeight Weight, float Size, Rgba Colour, Rgba Halo = default);

public enum FontWeight { Thin, Light, Regular, Medium, SemiBold, Bold }
