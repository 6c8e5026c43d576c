namespace Engine;

/// <summary>Sees to it that a routine does not run twice at a time, and tells when it has ended.</summary>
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

    /// <summary>To be started by the caller. It ends at once while another one runs.</summary>
    public IEnumerator<Wait> StartTracking(Component host, IEnumerator<Wait> coroutineRef)
    {
        if (isRunning) yield break;

        isRunning = true;
        yield return Wait.Until(host.Start(coroutineRef));
        isRunning = false;
    }

    /// <summary>Whoever ends the chain sets isRunning to false.</summary>
    public void StartChainCoroutineTracking(Component host, IEnumerator<Wait> coroutineRef)
    {
        if (isRunning) return;

        isRunning = true;
        host.Start(coroutineRef);
    }
}
