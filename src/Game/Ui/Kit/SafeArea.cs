namespace PexloGames;

/// <summary>
/// The part of the screen without cut-outs, as fractions of the whole screen. Cameras and widgets stay inside unless the player turns
/// that off.
/// </summary>
static class SafeArea
{
    const string PLAYER_TURNED_OFF_LETTERBOX = "LETTERBOX_TURNED_OFF_BY_PLAYER";
    const int firstVersionToTellCutOuts = 28, firstVersionWithCutOuts = 25;

    public static readonly Rect Whole = new(0, 0, 1, 1);

    /// <summary>Used on phones whose system does not report its cut-outs.</summary>
    static readonly Rect usual = new(0.054187194f, 0, 0.89162564f, 1);

    /// <summary>The switch in the settings.</summary>
    public static bool IsTurnedOff
    {
        get => Preferences.Plain.GetBool(PLAYER_TURNED_OFF_LETTERBOX);
        set => Preferences.Plain.SetBool(PLAYER_TURNED_OFF_LETTERBOX, value);
    }

    /// <summary>Null if the device has no known cut-outs.</summary>
    public static Rect? Find()
    {
        if (Platform.SystemVersion >= firstVersionToTellCutOuts)
        {
            Debug.Log("Android level > 27");
            var safe = Screen.SafeArea;
            return new(safe.X / Screen.Width, safe.Y / Screen.Height, safe.Width / Screen.Width, safe.Height / Screen.Height);
        }
        if (Platform.SystemVersion < firstVersionWithCutOuts || AspectWidgetResizer.GetCurrentAspect() == AspectRatio.Aspect4by3) return null;

        Debug.Log("Android level > 24");
        return usual;
    }
}
