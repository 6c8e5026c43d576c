/*
 * Keeps a copy of each draw list on the graphics card as plain triangles and draws it piece by
 * piece. SheetFor finds the copy and has Fill rebuild it when the list or the letter atlas has a
 * new version; Fill writes the vertices, joins neighbouring calls into pieces and uploads the
 * result. Draw walks through the pieces and remembers in the sheet where it stopped, so that other
 * things can be drawn between two parts of a list. A list that was drawn to its end shows nothing
 * more until Rewind is called or its content changes.
 */
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws lists of flat triangles and text. Neighbours with the same texture and clip share one draw call, including text.</summary>
sealed unsafe class FlatPainter(CardStore card, ShaderStore shaders) : IDisposable
{
    const int glFloat = 0x1406, glUnsignedByte = 0x1401;

    /// <summary>
    /// The card reads these 24 bytes by the offsets given in Upload, so a change of order or size
    /// here must be repeated there. Saturation is kept in each vertex so that calls which differ
    /// only in it can share a piece.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    readonly record struct Vertex(Vector2 Place, Vector2 Uv, Rgba Colour, byte IsLetter, byte Saturation, ushort Unused = 0);

    /// <summary>
    /// First and Count are numbers of vertices in the sheet. The two flags tell what was joined
    /// into the piece and thereby which textures its shader has to read.
    /// </summary>
    readonly record struct Piece(DrawState State, int First, int Count, bool HasWords, bool HasShapes)
    {
        /// <summary>Each texture that the shader need not read saves much time without a graphics card.</summary>
        public Ability Abilities => (HasWords ? Ability.Lettered : 0) | (HasShapes && State.Texture is not null ? Ability.Textured : 0)
            | (State.Stencil is not null ? Ability.Stencilled : 0);
    }

    /// <summary>A list on the graphics card.</summary>
    sealed class Sheet
    {
        public readonly List<Vertex> Vertices = [];
        public readonly List<Piece> Pieces = [];
        public readonly uint Array = Rlgl.LoadVertexArray();
        public uint Buffer;
        /// <summary>
        /// Room is the size of the buffer in vertices, and 0 means that there is no buffer yet.
        /// Next is the piece with which the next call of Draw begins.
        /// </summary>
        public int Room, Version = -1, AtlasVersion, Next;
    }

    readonly LetterAtlas letters = new();
    /// <summary>
    /// Lists are told apart by reference, so that two with equal content still keep their own
    /// positions.
    /// </summary>
    readonly Dictionary<DrawList, Sheet> sheets = new(ReferenceEqualityComparer.Instance);

    int rehearsedLevel = -1;

    /// <summary>The number of draw calls in the last picture.</summary>
    public int Pieces { get; private set; }

    public void Begin() => Pieces = 0;

    /// <summary>Draws the rest of the list, or the part below a render queue. The next call continues there.</summary>
    public void Draw(DrawList list, int belowQueue = int.MaxValue)
    {
        var sheet = SheetFor(list);
        // Leaves before any state of the card is changed. Pieces are taken in the order of the
        // list, and the first one at or above the limit ends the walk, so calls must be added in
        // rising order of queue. With queues 1, 1, 3 and a limit of 2, two pieces are drawn now
        // and the third by a later call.
        if (sheet.Next == sheet.Pieces.Count || sheet.Pieces[sheet.Next].State.Queue >= belowQueue) return;

        CardState.Flat();
        Rlgl.EnableScissorTest();
        Rlgl.EnableVertexArray(sheet.Array);
        for (; sheet.Next < sheet.Pieces.Count && sheet.Pieces[sheet.Next].State.Queue < belowQueue; sheet.Next++)
        {
            var piece = sheet.Pieces[sheet.Next];
            var state = piece.State;
            var clip = (state.Clip ?? new Rect(0, 0, Screen.Width, Screen.Height)).Within(new(0, 0, Screen.Width, Screen.Height));
            // A piece that is clipped away is skipped for good and not counted, because the loop
            // still moves Next past it.
            if (clip.Width <= 0 || clip.Height <= 0) continue;

            Rlgl.Scissor((int)clip.X, (int)clip.Y, (int)MathF.Ceiling(clip.Width), (int)MathF.Ceiling(clip.Height));
            // First, because an upload binds its texture to the current slot.
            uint picture = card.IdOf(state.Texture), stencil = card.IdOf(state.Stencil?.Texture);
            var program = shaders.Get("flat.vert", "flat.frag", piece.Abilities);
            program.Use();
            program.Set("size", new Vector2(Screen.Width, Screen.Height));
            program.Set("stencil", 2, stencil);
            program.Set("stencilUv", Numbers(state.Stencil?.Uv));
            program.Set("stencilPlace", Numbers(state.Stencil?.Place));
            program.Set("letters", 1, letters.Texture);
            program.Set("picture", 0, picture);
            Rlgl.DrawVertexArray(piece.First, piece.Count);
            Pieces++;
        }
        // The clip of the last piece would otherwise also cut what is drawn next. The scissor test
        // itself stays on.
        Rlgl.Scissor(0, 0, Screen.Width, Screen.Height);
        Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>
    /// Has the graphics card compile the shaders for all combinations of text, pictures and stencils, which would delay a visible picture.
    /// </summary>
    public void Rehearse()
    {
        if (rehearsedLevel == Quality.Level) return;

        rehearsedLevel = Quality.Level;
        const int textSize = 12;
        var list = new DrawList();
        var clear = new Texture(1, 1, [new Rgba(0, 0, 0, 0)]);
        var dot = new Rect(0, 0, 1, 1);
        // Two textures, two stencils, and shapes with or without text cover all eight sets of the
        // three abilities. The colours have no alpha.
        foreach (var texture in (ReadOnlySpan<Texture?>)[null, clear])
            foreach (var stencil in (ReadOnlySpan<Stencil?>)[null, new Stencil(clear, dot, dot)])
                foreach (bool hasText in (ReadOnlySpan<bool>)[false, true])
                {
                    list.Use(new DrawState { Texture = texture, Stencil = stencil, Clip = dot with { Width = hasText ? 2 : 1 } }); // so that they stay apart
                    list.Add(dot, dot, default);
                    if (hasText) list.Add(new TextRun(".", default, FontWeight.Regular, textSize, default));
                }
        Draw(list);
        // This list is never drawn again, and its entry would otherwise keep it in memory.
        sheets.Remove(list);
    }

    /// <summary>Starts the next drawing at the beginning of the list.</summary>
    public void Rewind(DrawList list) => SheetFor(list).Next = 0;

    public void Dispose() => letters.Dispose();

    Sheet SheetFor(DrawList list)
    {
        if (!sheets.TryGetValue(list, out var sheet)) sheets[list] = sheet = new Sheet();
        // Filling asks the atlas for letters, which may change its version and make texture places
        // written a moment before outdated. The versions are therefore noted before the filling,
        // and it is repeated until the atlas stays the same throughout.
        while (sheet.Version != list.Version || sheet.AtlasVersion != letters.Version)
        {
            (sheet.Version, sheet.AtlasVersion) = (list.Version, letters.Version);
            Fill(sheet, list);
        }
        return sheet;
    }

    void Fill(Sheet sheet, DrawList list)
    {
        sheet.Vertices.Clear();
        sheet.Pieces.Clear();
        // A list that changes between two calls of Draw thus starts again from its first piece.
        sheet.Next = 0;
        foreach (ref readonly var call in list.Calls)
        {
            int first = sheet.Vertices.Count;
            if (call.Text is { } text) Write(sheet.Vertices, text, Share(call.State.Saturation));
            else
                for (int i = call.FirstIndex; i < call.FirstIndex + call.IndexCount; i++)
                {
                    // Indices count from the first vertex of their call: with FirstVertex 40,
                    // index 2 means vertex 42. They are resolved here because letters have none,
                    // and one draw call has to cover both.
                    var corner = list.Vertices[call.FirstVertex + list.Indices[i]];
                    sheet.Vertices.Add(new(corner.Position, corner.Uv, corner.Colour, 0, Share(call.State.Saturation)));
                }
            // A call without vertices, such as a text of spaces, makes no piece and costs no draw
            // call.
            if (sheet.Vertices.Count > first) Join(sheet.Pieces, call, first, sheet.Vertices.Count - first);
        }
        Upload(sheet);
    }

    /// <summary>Text needs no texture of its own, so it is combined with its neighbours.</summary>
    static void Join(List<Piece> pieces, in DrawCall call, int first, int count)
    {
        bool isWords = call.Text is not null;
        if (pieces.Count > 0 && Fits(pieces[^1], call))
        {
            var last = pieces[^1];
            // A piece of words alone has no texture that matters, so the first shape to join
            // brings its own state. Text, picture A, text and picture A again become one piece
            // with texture A; a picture B after them starts a new one.
            pieces[^1] = new(isWords ? last.State : call.State, last.First, last.Count + count, last.HasWords || isWords, last.HasShapes || !isWords);
        }
        else pieces.Add(new(call.State, first, count, isWords, !isWords));

        // Only the last piece is ever compared, which keeps the order of drawing. Textures have to
        // match only where shapes meet shapes.
        static bool Fits(Piece last, in DrawCall call) =>
            last.State.Clip == call.State.Clip && last.State.Queue == call.State.Queue && last.State.Stencil == call.State.Stencil
            && (call.Text is not null || !last.HasShapes || last.State.Texture == call.State.Texture);
    }

    static Vector4 Numbers(Rect? rect) => rect is { } r ? new(r.X, r.Y, r.Width, r.Height) : default;

    /// <summary>
    /// Clamped first, because a value above 1 would not fit into the byte. 0.5 becomes 127.
    /// </summary>
    static byte Share(float value) => (byte)(Math.Clamp(value, 0, 1) * 255);

    void Write(List<Vertex> to, TextRun text, byte saturation)
    {
        int pixels = Math.Max(1, (int)MathF.Round(text.Size));
        // The halo comes first and one pixel lower, so that the text lies over it.
        if (text.Halo.A > 0) Write(to, text, text.Place - Vector2.UnitY, pixels, text.Halo, halo: true, saturation);
        Write(to, text, text.Place, pixels, text.Colour, halo: false, saturation);
    }

    void Write(List<Vertex> to, TextRun text, Vector2 pen, int pixels, Rgba colour, bool halo, byte saturation)
    {
        foreach (var rune in text.Text.EnumerateRunes())
        {
            var letter = letters.Get(rune.Value, text.Weight, pixels, halo);
            if (letter.Size.X > 0)
            {
                // Only the drawn place is rounded, while the pen keeps its fraction so that errors
                // do not add up. With widths of 5.4, letters start at 0, 5 and 11. Y grows upwards
                // here, so the bottom is the smaller number.
                float left = MathF.Round(pen.X) + letter.FromPen.X, top = MathF.Round(pen.Y) - letter.FromPen.Y;
                float right = left + letter.Size.X, bottom = top - letter.Size.Y;
                var (low, high) = (letter.Uv.Min, letter.Uv.Max);
                // The 255 marks a letter and reaches the shader as 1, because the attribute is
                // normalised.
                Vertex a = new(new(left, top), low, colour, 255, saturation), b = new(new(right, top), new(high.X, low.Y), colour, 255, saturation);
                Vertex c = new(new(right, bottom), high, colour, 255, saturation), d = new(new(left, bottom), new(low.X, high.Y), colour, 255, saturation);
                to.AddRange(a, b, c, a, c, d);
            }
            pen.X += Fonts.Width(rune, text.Weight, text.Size);
        }
    }

    static void Upload(Sheet sheet)
    {
        if (sheet.Vertices.Count == 0) return;
        if (sheet.Vertices.Count > sheet.Room)
        {
            if (sheet.Room > 0) Rlgl.UnloadVertexBuffer(sheet.Buffer);
            // Half as much again is reserved, so that a list which grows slowly does not need a
            // new buffer each time: 2000 vertices get room for 3000.
            sheet.Room = Math.Max(1024, sheet.Vertices.Count * 3 / 2);
            Rlgl.EnableVertexArray(sheet.Array);
            sheet.Buffer = Rlgl.LoadVertexBuffer(null, sheet.Room * sizeof(Vertex), true);
            // A vertex array remembers the buffer that was bound when each attribute was set, so a
            // new buffer needs all four again.
            Attribute(0, 2, glFloat, false, 0);
            Attribute(1, 2, glFloat, false, 8);
            Attribute(2, 4, glUnsignedByte, true, 16);
            Attribute(3, 2, glUnsignedByte, true, 20);
            Rlgl.DisableVertexArray();
        }
        // The pointer leads straight into the memory of the list, which must not grow before the
        // upload is done.
        fixed (Vertex* first = CollectionsMarshal.AsSpan(sheet.Vertices))
            Rlgl.UpdateVertexBuffer(sheet.Buffer, first, sheet.Vertices.Count * sizeof(Vertex), 0);
    }

    static void Attribute(uint index, int size, int type, bool normalised, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, normalised, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }
}
