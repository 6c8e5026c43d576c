/*
 * Checks at creation whether the analytics service can run and notes success in a flag that is
 * declared as lasting.
 */
namespace PexloGames;

/// <summary>Starts the client of the analytics service.</summary>
public sealed partial class AnalyticsInitialize : Component
{
    static readonly PerGame<bool> isInitialised = new(() => false, lasting: true);

    protected override void OnCreated()
    {
        Debug.Log("Initialising analytics");
        Analytics.LogLevel = LogLevel.Error;
        // The result arrives in the callback, so code after this call can't count on it. Any
        // status but Available is logged and leaves the flag false.
        Analytics.CheckReady(status =>
        {
            if (status != AnalyticsStatus.Available)
            {
                Debug.LogErrorFormat("Could not resolve all analytics dependencies: {0}", status);
                return;
            }
            Debug.Log("Analytics initialized!");
            isInitialised.Value = true;
        });
    }
}
