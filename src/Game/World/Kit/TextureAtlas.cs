namespace PexloGames;

/// <summary>The directions in which an atlas can grow.</summary>
public enum AtlasDirection { Horizontal, Vertical, Both }

/// <summary>A texture that contains several others, with the place of each.</summary>
public sealed class TextureAtlas : DataAsset
{
    /// <summary>The longest side and the space between two textures, in pixels.</summary>
    public int maxResolution = 2048, padding;
    public AtlasDirection direction = AtlasDirection.Both;

    public Texture? atlas;
    public ReadOnlyTexture2D[] textures = [];
    [FromCode] public ReadOnlyTexture2DRectPair[] texture2DRects = [];

    public ReadOnlyTexture2D? Atlas => atlas is null ? null : new ReadOnlyTexture2D(atlas);

    public bool TryGetTextureOffset(Texture texture, out Rect offset)
    {
        var found = Array.Find(texture2DRects, pair => pair.Item1 == texture);
        offset = found?.Item2 ?? default;
        return found is not null;
    }
}

public sealed class Texture2DRectPair(Texture item1, Rect item2) : SerializableTuple<Texture, Rect>(item1, item2);

public sealed class ReadOnlyTexture2DRectPair(ReadOnlyTexture2D item1, Rect item2) : SerializableTuple<ReadOnlyTexture2D, Rect>(item1, item2);
