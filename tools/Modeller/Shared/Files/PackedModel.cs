/*
 * Writes a model as GLB bytes through gzip and reads it back the same way, for GlbFile and
 * ModelReader, so that both agree on the format.
 */
using System.IO.Compression;
using SharpGLTF.Schema2;

namespace Modeller;

/// <summary>Models lie on disk as standard .glb files that are packed with gzip.</summary>
static class PackedModel
{
    public static void Save(ModelRoot model, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new GZipStream(File.Create(path), CompressionLevel.SmallestSize);
        file.Write(model.WriteGLB());
    }

    public static ModelRoot Load(string path)
    {
        using var file = new GZipStream(File.OpenRead(path), CompressionMode.Decompress);
        // Gathers the unpacked bytes first, because the parser takes them as one array.
        var all = new MemoryStream();
        file.CopyTo(all);
        return ModelRoot.ParseGLB(all.ToArray());
    }
}
