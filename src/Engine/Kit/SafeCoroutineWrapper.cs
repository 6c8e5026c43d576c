namespace Engine;

/// <summary>Prevents a routine from running twice at the same time, and reports its end.</summary>
public sealed class SafeCoroutineWrapper
{
    bool running;

    public Action? OnSafeCoroutineFinished;

    public bool isRunning
    {
        get => running;
        set
        {
            running = value;
            if (!value) OnSafeCoroutineFinished?.Invoke();
        }
    }

    /// <summary>The caller has to start it. It ends at once while another one is running.</summary>
    public IEnumerator<Wait> StartTracking(Component host, IEnumerator<Wait> coroutineRef)
    {
        if (isRunning) yield break;

        isRunning = true;
        yield return Wait.Until(host.Start(coroutineRef));
        isRunning = false;
    }

    /// <summary>The last routine of the chain has to set isRunning to false.</summary>
    public void StartChainCoroutineTracking(Component host, IEnumerator<Wait> coroutineRef)
    {
        if (isRunning) return;

        isRunning = true;
        host.Start(coroutineRef);
    }
}
