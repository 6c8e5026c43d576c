using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace PexloGames;

/// <summary>
/// Downloads bundles from a content server and keeps them on disk. A bundle is unpacked beside its final folder and renamed when its
/// hash is right and all files are there. One that was damaged later is downloaded again. The calls take long and belong into the background.
/// </summary>
sealed class BundleStore(string address, string folder) : IDisposable
{
    const int mostManifestBytes = 4 << 20, leastBytes = 100_000;

    /// <summary>A file in the folder of each bundle, with the hash of all others.</summary>
    const string sealName = "seal.txt";

    /// <summary>How long the server may take to answer, and then for each further <see cref="leastBytes"/>. A slower download is given up.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    readonly HttpClient client = new() { Timeout = patience, MaxResponseContentBufferSize = mostManifestBytes };

    /// <summary>The HTTP status of the last answer; 0 if there was none.</summary>
    public int LastResponseCode { get; private set; }

    public BundleManifest FetchManifest()
    {
        using var answer = Ask(BundleManifest.FileName, HttpCompletionOption.ResponseContentRead);
        using var text = new StreamReader(answer.Content.ReadAsStream());
        return BundleManifest.Parse(text.ReadToEnd());
    }

    /// <summary>Returns the folder with the bundle's files, and downloads them if they are not there as they were unpacked.</summary>
    public string Fetch(string name, BundleRecord record)
    {
        string place = Path.Combine(folder, record.Hash);
        if (IsWhole(place)) return place;

        string beside = Path.Combine(folder, Path.GetRandomFileName()), archive = beside + ".zip";
        Directory.CreateDirectory(folder);
        try
        {
            Download(name, record, archive);
            Bundle.Unpack(archive, beside);
            Seal(beside);
            if (Directory.Exists(place)) Directory.Delete(place, true);
            Directory.Move(beside, place);
            return place;
        }
        finally
        {
            File.Delete(archive);
            if (Directory.Exists(beside)) Directory.Delete(beside, true);
        }
    }

    /// <summary>Deletes stored bundles that are not in the list any more, and reports for each one whether that worked.</summary>
    public IEnumerable<(string Hash, bool IsCleared)> ClearOthers(BundleManifest manifest)
    {
        if (!Directory.Exists(folder)) yield break;

        var wanted = manifest.Bundles.Values.Select(record => record.Hash).ToHashSet();
        foreach (string old in Directory.GetDirectories(folder)
            .Where(path => Path.GetFileName(path).Length == BundleRecord.HashLength && !wanted.Contains(Path.GetFileName(path))))
        {
            bool isCleared = true;
            try
            {
                Directory.Delete(old, true);
            }
            catch (IOException)
            {
                isCleared = false;
            }
            yield return (Path.GetFileName(old), isCleared);
        }
    }

    public void Dispose() => client.Dispose();

    static bool IsWhole(string bundle)
    {
        string seal = Path.Combine(bundle, sealName);
        try
        {
            return File.Exists(seal) && File.ReadAllText(seal) == HashOf(bundle, isNew: false);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    static void Seal(string bundle)
    {
        string hash = HashOf(bundle, isNew: true);
        File.WriteAllText(Path.Combine(bundle, sealName), hash);
    }

    /// <summary>The hash of all files and their names. New files are also forced to the disk, so that a power failure leaves them whole.</summary>
    static string HashOf(string bundle, bool isNew)
    {
        using var all = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string path in Directory.EnumerateFiles(bundle, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (Path.GetFileName(path) == sealName) continue;

            using var file = new FileStream(path, FileMode.Open, isNew ? FileAccess.ReadWrite : FileAccess.Read, FileShare.Read);
            if (isNew) file.Flush(flushToDisk: true);
            all.AppendData(Encoding.UTF8.GetBytes($"{Path.GetRelativePath(bundle, path)} {Bundle.HashOf(file)} "));
        }
        return Convert.ToHexStringLower(all.GetHashAndReset());
    }

    void Download(string name, BundleRecord record, string archive)
    {
        using var file = File.Create(archive);
        using (var answer = Ask(name, HttpCompletionOption.ResponseHeadersRead))
        using (var stream = answer.Content.ReadAsStream())
        using (var silence = new CancellationTokenSource())
        {
            byte[] part = new byte[1 << 16];
            long due = 0;
            while (true)
            {
                if (file.Length >= due)
                {
                    silence.CancelAfter(patience);
                    due = file.Length + leastBytes;
                }
                int read = stream.ReadAsync(part, silence.Token).AsTask().GetAwaiter().GetResult();
                if (read == 0) break;
                if (file.Length + read > record.Size) throw new InvalidDataException($"'{name}' is larger than it should be");
                file.Write(part, 0, read);
            }
        }
        file.Position = 0;
        if (Bundle.HashOf(file) != record.Hash) throw new InvalidDataException($"'{name}' was damaged on the way");
    }

    HttpResponseMessage Ask(string path, HttpCompletionOption option)
    {
        LastResponseCode = 0;
        var answer = client.Send(new HttpRequestMessage(HttpMethod.Get, address + path), option);
        LastResponseCode = (int)answer.StatusCode;
        if (answer.StatusCode == HttpStatusCode.OK) return answer;

        answer.Dispose();
        throw new HttpRequestException($"The content server answered {LastResponseCode} to '{path}'");
    }
}
