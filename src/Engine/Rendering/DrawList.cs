using System.Collections.Immutable;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The flat part of a picture: textured triangles with clipping, and lines of text. It is filled again only after a change. All positions
/// are pixels from the lower left corner of the screen.
/// </summary>
public sealed class DrawList
{
    /// <summary>The indices of a convex shape whose vertices go around it.</summary>
    internal static ReadOnlySpan<ushort> Quad => round.AsSpan();
    internal static ReadOnlySpan<ushort> Triangle => Quad[..3];

    static readonly ImmutableArray<ushort> round = [0, 1, 2, 0, 2, 3];

    readonly List<DrawVertex> vertices = [];
    readonly List<ushort> indices = [];
    readonly List<DrawCall> calls = [];
    DrawState state = new();

    /// <summary>True if the last call draws triangles with the current state, so that more can be added to it.</summary>
    bool goesOn;

    public ReadOnlySpan<DrawVertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<ushort> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>Sorted by queue, then by the order in which they were added.</summary>
    public ReadOnlySpan<DrawCall> Calls => CollectionsMarshal.AsSpan(calls);

    /// <summary>Increases with every change, so that the buffers are uploaded only when necessary.</summary>
    public int Version { get; private set; }

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
        calls.Clear();
        state = new();
        goesOn = false;
        Version++;
    }

    /// <summary>Sets the state for everything that is added next. Neighbours with the same state share one draw call.</summary>
    public void Use(in DrawState next)
    {
        state = next;
        goesOn = false;
    }

    /// <summary>Adds triangles. The indices start at the first of these vertices.</summary>
    public void Add(ReadOnlySpan<DrawVertex> corners, ReadOnlySpan<ushort> triangles)
    {
        ref var call = ref CallFor(corners.Length);
        int first = vertices.Count - call.FirstVertex;
        vertices.AddRange(corners);
        foreach (ushort index in triangles) indices.Add((ushort)(first + index));
        call.IndexCount += triangles.Length;
        Version++;
    }

    /// <summary>Adds a rectangle with a part of the texture. The texture's y points down.</summary>
    public void Add(Rect place, Rect uv, Rgba colour) => Add(place, uv, colour, colour);

    /// <summary>Adds a rectangle with different colours at the top and bottom.</summary>
    public void Add(Rect place, Rect uv, Rgba top, Rgba bottom) =>
        Add([
            new(new(place.X, place.Y + place.Height), new(uv.X, uv.Y), top),
            new(new(place.X + place.Width, place.Y + place.Height), new(uv.X + uv.Width, uv.Y), top),
            new(new(place.X + place.Width, place.Y), new(uv.X + uv.Width, uv.Y + uv.Height), bottom),
            new(new(place.X, place.Y), new(uv.X, uv.Y + uv.Height), bottom),
        ], Quad);

    /// <summary>Adds one line of text. Its position is the left end of the baseline.</summary>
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

/// <summary>The settings for a part of the list.</summary>
public readonly record struct DrawState
{
    public DrawState() { }

    /// <summary>Null draws plain colours.</summary>
    public Texture? Texture { get; init; }

    /// <summary>The visible area.</summary>
    public Rect? Clip { get; init; }

    /// <summary>
    /// The position in the order of drawing. Models and particles of the same camera are drawn in between, by the render queue of their
    /// materials. Calls have to be added with increasing queues.
    /// </summary>
    public int Queue { get; init; } = 3000;

    /// <summary>From 0 (grey) to 1 (full colour).</summary>
    public float Saturation { get; init; } = 1;

    public Stencil? Stencil { get; init; }
}

/// <summary>A part of a texture that is placed on the screen. Everything else is visible only where it is opaque.</summary>
public readonly record struct Stencil(Texture Texture, Rect Uv, Rect Place);

public record struct DrawCall
{
    public DrawState State { get; init; }

    /// <summary>The call's indices are relative to it.</summary>
    public int FirstVertex { get; init; }
    public int FirstIndex { get; init; }
    public int IndexCount { get; set; }

    /// <summary>Set if the call is a line of text.</summary>
    public TextRun? Text { get; init; }
}

/// <summary>The size is in pixels. The halo is a soft shadow that keeps the text readable over the world.</summary>
public readonly record struct TextRun(string Text, Vector2 Place, FontWeight Weight, float Size, Rgba Colour, Rgba Halo = default);

public enum FontWeight { Thin, Light, Regular, Medium, SemiBold, Bold }
