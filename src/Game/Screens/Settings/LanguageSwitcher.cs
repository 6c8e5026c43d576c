/*
 * OnStarted copies the list of languages and finds the present one in it. Each step then moves the
 * index by one, wraps at the ends and sets the language found there.
 */
namespace PexloGames;

/// <summary>Switches to the next or previous language.</summary>
public sealed class LanguageSwitcher : Component
{
    List<string> languages = [];
    int selectedLanguageIt;

    [ByName] public void ChangeLanguageUp() => Step(1);
    [ByName] public void ChangeLanguageDown() => Step(-1);

    protected override void OnStarted()
    {
        languages = [.. Languages.All];
        // This is -1 if the present language isn't listed. A step up then lands on 0, and a step
        // down on -2, which wraps to the last.
        selectedLanguageIt = languages.IndexOf(Languages.Present);
    }

    void Step(int by)
    {
        SoundManager.Instance?.PlayForwardButton();
        if (languages.Count == 0) return;

        selectedLanguageIt += by;
        // With 3 languages, a step up from 2 gives 3 and so 0, and a step down from 0 gives -1 and
        // so 2.
        if (selectedLanguageIt >= languages.Count) selectedLanguageIt = 0;
        if (selectedLanguageIt < 0) selectedLanguageIt = languages.Count - 1;
        Languages.Set(languages[selectedLanguageIt]);
        Debug.Log("Language set to:" + Languages.Present);
    }
}
