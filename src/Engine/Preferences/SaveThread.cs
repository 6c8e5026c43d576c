using System.Collections.Concurrent;

namespace Engine;

/// <summary>Writes the saves. It is a thread of its own because frames wait for it, and the shared ones may all be busy for seconds.</summary>
sealed class SaveThread : IDisposable
{
    readonly BlockingCollection<Action> work = [];

#pragma warning disable RS0030 // like Background, this has to start a thread
    public SaveThread() => new Thread(Run) { IsBackground = true, Name = "Saves" }.Start();
#pragma warning restore RS0030

    public void Do(Action next) => work.Add(next);

    /// <summary>Ends the thread after everything it still has to do.</summary>
    public void Dispose() => work.CompleteAdding();

    void Run()
    {
        foreach (var next in work.GetConsumingEnumerable()) next();
        work.Dispose();
    }
}
