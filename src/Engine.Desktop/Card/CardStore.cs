/*
 * Keeps what the graphics card holds for each mesh, texture and render target, and uploads it when
 * it is first asked for. Every entry remembers the version it was made from, so a changed version
 * leads to a new upload, or for some textures to an update of the changed rows. NextPicture moves
 * the count of pictures on, by which the age of entries is measured, and must be called once a
 * picture. The store owns what it hands out: a caller should ask again for each picture instead of
 * keeping an id.
 */
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Uploads meshes and textures to the graphics card. Those that were not used for a while are removed.</summary>
sealed unsafe class CardStore : IDisposable
{
    /// <summary>
    /// Tidying happens only every 600 pictures, so an entry goes 1800 to 2399 pictures after its
    /// last use.
    /// </summary>
    const int picturesToKeep = 1800;

    sealed class Entry<T>(T thing, int version) where T : IDisposable
    {
        public T Thing { get; set; } = thing;
        public int Version { get; set; } = version;
        public int LastUsed { get; set; }
    }

    sealed class TextureOnCard(uint id) : IDisposable
    {
        public uint Id => id;
        public void Dispose() => Rlgl.UnloadTexture(id);
    }

    /// <summary>
    /// Found by object, not by content: two equal meshes have an entry each, and a changed one
    /// keeps its own.
    /// </summary>
    readonly Dictionary<Mesh, Entry<MeshOnCard>> meshes = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<Texture, Entry<TextureOnCard>> textures = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<RenderTexture, Entry<Canvas>> canvases = new(ReferenceEqualityComparer.Instance);
    readonly Queue<Mesh> expected = [];
    int picture;

    /// <summary>
    /// A single white dot, used where there is no texture, so that colours multiplied with it stay
    /// as they are.
    /// </summary>
    public uint White { get; } = Upload([new Rgba(255, 255, 255)], 1, 1);

    public MeshOnCard this[Mesh mesh] => Get(meshes, mesh, mesh.Version, static mesh => new MeshOnCard(mesh));

    public Canvas this[RenderTexture texture] => Get(canvases, texture, texture.Version, static texture => new Canvas(texture.Width, texture.Height, texture.Kind));

    /// <summary>
    /// The case of render textures must stand before the last one, which would take them as well
    /// and look for pixels or a file.
    /// </summary>
    public uint IdOf(Texture? texture) => texture switch
    {
        null => White,
        RenderTexture drawn => this[drawn].Texture,
        _ => WithChanges(texture).Id,
    };

    /// <summary>Uploads the mesh in one of the next pictures, or when it is drawn.</summary>
    public void Expect(Mesh mesh) => expected.Enqueue(mesh);

    /// <summary>
    /// Uploads at most one expected mesh a picture, to spread the cost. Those already on the card
    /// are skipped without using up the turn: with A there and B and C not, B is uploaded now and C
    /// next time.
    /// </summary>
    public void NextPicture()
    {
        while (expected.TryDequeue(out var mesh))
        {
            if (meshes.ContainsKey(mesh)) continue;
            _ = this[mesh];
            break;
        }
        if (++picture % 600 != 0) return;
        Tidy(meshes);
        Tidy(textures);
        Tidy(canvases);
    }

    public void Dispose()
    {
        foreach (var entry in meshes.Values) entry.Thing.Dispose();
        foreach (var entry in textures.Values) entry.Thing.Dispose();
        foreach (var entry in canvases.Values) entry.Thing.Dispose();
    }

    /// <summary>
    /// Returns what is on the card, after uploading it if it is missing or its version differs. The
    /// old thing is disposed before the new one is made. Each call also renews the last use, which
    /// keeps the entry from being tidied away.
    /// </summary>
    TThing Get<TKey, TThing>(Dictionary<TKey, Entry<TThing>> store, TKey key, int version, Func<TKey, TThing> upload) where TKey : notnull where TThing : IDisposable
    {
        if (!store.TryGetValue(key, out var entry)) store[key] = entry = new(upload(key), version);
        else if (entry.Version != version)
        {
            entry.Thing.Dispose();
            entry.Thing = upload(key);
            entry.Version = version;
        }
        entry.LastUsed = picture;
        return entry.Thing;
    }

    void Tidy<TKey, TThing>(Dictionary<TKey, Entry<TThing>> store) where TKey : notnull where TThing : IDisposable
    {
        // A Dictionary allows removing entries while it is walked through; adding some would end
        // the loop with an exception.
        foreach (var (key, entry) in store)
        {
            if (picture - entry.LastUsed < picturesToKeep) continue;
            entry.Thing.Dispose();
            store.Remove(key);
        }
    }

    TextureOnCard WithChanges(Texture texture)
    {
        // Changed pixels are written into the texture that is there, which keeps its id. Repeating
        // textures are left to Get, as they have mipmaps and this would renew only the largest
        // one.
        if (texture is { Pixels: { } pixels, Repeats: false } && textures.TryGetValue(texture, out var entry) && entry.Version != texture.Version)
        {
            // Without a known range, all rows are sent. Rows 10 to 14 of a texture 256 wide start
            // at pixel 2560.
            var (row, count) = texture.RowsChangedSince(entry.Version) ?? (0, texture.Height);
            fixed (Rgba* first = &pixels[row * texture.Width])
                Rlgl.UpdateTexture(entry.Thing.Id, 0, row, texture.Width, count, PixelFormat.UncompressedR8G8B8A8, first);
            // Now the versions agree, so Get below uploads nothing and only notes the use.
            entry.Version = texture.Version;
        }
        return Get(textures, texture, texture.Version, static texture => new TextureOnCard(Upload(texture)));
    }

    static uint Upload(Texture texture)
    {
        // Pixels are taken as they are; only pictures from files are multiplied by their alpha
        // below.
        if (texture.Pixels is { } pixels) return Upload(pixels, texture.Width, texture.Height, texture.Repeats);

        // With premultiplied alpha, edges stay clean when the texture is filtered.
        var image = Raylib.LoadImageFromMemory(Path.GetExtension(texture.File!), ContentBytes.Of(texture.File!));
        if (!Raylib.IsImageValid(image))
        {
            Log.Error($"{texture.File} is no picture that can be read. Nothing is shown in its place");
            // The substitute is stored like any other texture, so the error is not logged again
            // for every picture.
            return Upload([default], 1, 1);
        }
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        Raylib.ImageAlphaPremultiply(ref image);
        uint id = Rlgl.LoadTexture(image.Data, image.Width, image.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        // The card has its own copy by now, so the one in memory can go.
        Raylib.UnloadImage(image);
        Sampling.Smooth(id);
        return id;
    }

    public static uint Upload(Rgba[] pixels, int width, int height, bool repeats = false)
    {
        fixed (Rgba* first = pixels)
        {
            uint id = Rlgl.LoadTexture(first, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            int count = 1;
            // Mipmaps and repeating go together here, and the filter has to be told, because it
            // reads mipmaps only if they exist.
            if (repeats) Rlgl.GenTextureMipmaps(id, width, height, PixelFormat.UncompressedR8G8B8A8, &count);
            Sampling.Smooth(id, repeats, hasMipmaps: repeats);
            return id;
        }
    }
}
