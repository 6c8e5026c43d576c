namespace Engine.Desktop;

/// <summary>Reads files for the library: on Windows it opens only what the machine's old alphabet can name.</summary>
static class ContentBytes
{
    /// <summary>Nothing if the file cannot be read.</summary>
    public static byte[] Of(string file)
    {
        try
        {
            return File.ReadAllBytes(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning(e.Message);
            return [];
        }
    }
}
