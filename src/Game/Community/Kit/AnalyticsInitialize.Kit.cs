/*
 * Gives callers the plain bool inside isInitialised, read anew at each access.
 */
namespace PexloGames;

public partial class AnalyticsInitialize
{
    public static bool initialised => isInitialised.Value;
}
