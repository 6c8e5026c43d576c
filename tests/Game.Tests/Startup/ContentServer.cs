using System.Net;
using System.Net.Sockets;

namespace PexloGames.Tests;

/// <summary>Serves the files of a folder to this machine, as any web server would.</summary>
sealed class ContentServer : IDisposable
{
    readonly string folder;
    readonly HttpListener listener;

    public ContentServer(string folder)
    {
        this.folder = folder;
        listener = new HttpListener { Prefixes = { $"http://127.0.0.1:{FreePort()}/" } };
        listener.Start();
        _ = Serve();
    }

    public string Address => listener.Prefixes.Single() + "AssetBundles/";

    /// <summary>In place of the files, when it is not 0.</summary>
    public int Answer { get; set; }

    public List<string> Asked { get; } = [];

    public void Dispose() => listener.Close();

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    async Task Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext visit;
            try
            {
                visit = await listener.GetContextAsync();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }

            string path = visit.Request.Url!.AbsolutePath;
            lock (Asked) Asked.Add(path);
            string file = folder + path;
            visit.Response.StatusCode = Answer != 0 ? Answer : File.Exists(file) ? 200 : 404;
            if (visit.Response.StatusCode == 200) visit.Response.OutputStream.Write(File.ReadAllBytes(file));
            visit.Response.Close();
        }
    }
}
