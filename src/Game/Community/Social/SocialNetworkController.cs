/*
 * Carries login and sharing from the buttons to the SocialNetworkClient and turns its answers into
 * signals. The public actions raise SocialNetworkActivityStarted, and the callbacks raise
 * SocialNetworkActivityEnded once the client has answered. Sharing a link, a rank or a screenshot
 * needs a login; without one the player is sent to SocialLogin, and OnLoginResult does not resume
 * the share. A screenshot goes through ScreenshotTaker, then an upload, then a feed post that
 * points to the uploaded photo. OnCreated comes first, as it prepares the client and reads the
 * saved login flag.
 */
namespace PexloGames;

/// <summary>Logs the player in to the social network and shares the game there, only for players over 13.</summary>
public sealed class SocialNetworkController : Component
{
    const string loggedInKey = "hasLoggedInBefore", postedKey = "DidSocialPost";
    const string promotionName = "Ride dinosaurs with me", promotionCaption = "A valley full of dinosaurs",
        promotionDescription = "Tame them, ride them and explore their world together.";
    const string screenshotName = "My ride", promotionPhoto = MakersPages.Home + "promotion.png";

    static string[] Perms => ["public_profile", "email", "user_friends"];
    static string[] PublishPerms => ["publish_actions"];

    public ScreenshotTaker screenshotTaker = null!;

    /// <summary>Raised before the login is saved in <see cref="HasLoggedInBefore"/>.</summary>
    public Signal LoginSuccessful { get; } = new();
    public Signal PromotionalLinkPostSuccessful { get; } = new();
    public Signal ScreenshotShareComplete { get; } = new();

    /// <summary>Raised when the network's own pages open and close.</summary>
    public Signal SocialNetworkActivityStarted { get; } = new();
    public Signal SocialNetworkActivityEnded { get; } = new();

    /// <summary>True if anybody has ever logged in on this machine.</summary>
    public bool HasLoggedInBefore { get; private set; }

    static SocialNetworkClient Client => SocialNetwork.Client;

    [ByName]
    public void SocialLogin()
    {
        if (!MayTakePart()) return;

        // Reading and publishing are separate requests with the same callback, so one press can
        // run OnLoginResult twice and raise its signals twice.
        Client.LogInToRead(Perms, OnLoginResult);
        Client.LogInToPublish(PublishPerms, OnLoginResult);
        SocialNetworkActivityStarted.Raise();
    }

    [ByName]
    public void SharePost()
    {
        SocialNetworkActivityStarted.Raise();
        ShareFeed(MakersPages.Game, promotionName, promotionCaption, promotionDescription, "", OnFeedResult);
    }

    [ByName]
    public void PostPromotionalLink()
    {
        SocialNetworkActivityStarted.Raise();
        if (Client.IsLoggedIn) Client.ShareLink(MakersPages.Game, promotionName, "", promotionPhoto, OnLinkResult);
        else LogInInstead();
    }

    [ByName]
    public void ShareLevelUp()
    {
        SocialNetworkActivityStarted.Raise();
        if (Client.IsLoggedIn) PostLevelUpPicture();
        else LogInInstead();
    }

    [ByName]
    public void ShareScreenshot()
    {
        // Checked before the start is signalled, so a refusal leaves no activity that would have
        // to end.
        if (!MayTakePart()) return;

        SocialNetworkActivityStarted.Raise();
        if (Client.IsLoggedIn) screenshotTaker.TakeScreenshot(UploadScreenshot);
        else SocialLogin();
        SocialNetworkActivityEnded.Raise();
    }

    protected override void OnCreated()
    {
        HasLoggedInBefore = Preferences.Protected.GetBool(loggedInKey);
        // The client is reached through a static property and may be initialised already; then it
        // only needs activating. Otherwise ActivateIfReady does that later, and LetTimePass is
        // handed over to follow the network's pages.
        if (Client.IsInitialised) Client.ActivateApp();
        else Client.Initialise(ActivateIfReady, LetTimePass);
    }

    /// <summary>Pauses the game while a page of the network is open.</summary>
    void LetTimePass(bool isGameShown)
    {
        if (isGameShown) TimeScaleUtility.Resume(this);
        else TimeScaleUtility.Pause(this);
    }

    static void ActivateIfReady()
    {
        // The callback alone does not count as success: the client is activated only if it reports
        // that it is initialised.
        if (Client.IsInitialised) Client.ActivateApp();
    }

    /// <summary>
    /// The right side runs only for players not over 13, so the message appears exactly when the
    /// answer is false.
    /// </summary>
    static bool MayTakePart() => PlayerAge.IsOver13 || Tell.Refuse("This function is not available for under thirteens.");

    /// <summary>Under 13 no page opens, so the activity ends at once.</summary>
    void LogInInstead()
    {
        if (PlayerAge.IsOver13) SocialLogin();
        else
        {
            // Called only for its message, as the result is already known here.
            MayTakePart();
            SocialNetworkActivityEnded.Raise();
        }
    }

    void OnLoginResult(SocialResult result)
    {
        if (Client.IsLoggedIn)
        {
            LoginSuccessful.Raise();
            // This comes after the signal, so during a first login listeners still read false and
            // can tell it from a later one. Once the flag is true, nothing is written again.
            if (!HasLoggedInBefore) HasLoggedInBefore = Preferences.Protected.SetBool(loggedInKey, true);
        }
        else Tell.Player("You're not logged in");
        // Raised after a failed login too, so that listeners can undo what they did at the start.
        SocialNetworkActivityEnded.Raise();
    }

    void OnLinkResult(SocialResult result)
    {
        if (WasShared(result)) PromotionalLinkPostSuccessful.Raise();
        SocialNetworkActivityEnded.Raise();
    }

    void OnFeedResult(SocialResult result)
    {
        if (WasShared(result) && result.PostId == "" && Preferences.Plain.GetInt(postedKey) == 0) Preferences.Plain.SetInt(postedKey, 1);
        SocialNetworkActivityEnded.Raise();
    }

    /// <summary>Returns false, with a message, if nothing was shared.</summary>
    static bool WasShared(SocialResult result) => result is { IsCancelled: false, Error: "" } || Tell.Refuse("Nothing was shared");

    void PostLevelUpPicture()
    {
        int rank = OversightModel.Instance.PlayerXpBank.PlayerLevel;
        // Rank 0, whose entry is the text "null", and ranks beyond the end of the table give no
        // picture. Then no feed opens, no callback follows, and the signal below is the only end
        // of the activity.
        if (new LevelUpImageURLDatabase().PictureFor(rank) is { } picture) ShareFeed("", "", "", "", picture, OnFeedResult);
        SocialNetworkActivityEnded.Raise();
    }

    void UploadScreenshot(Texture picture)
    {
        // TakeScreenshot leaves its handler on ScreenshotTaken. It is taken off here, because
        // otherwise a later screenshot for another purpose would be uploaded as well.
        Unhear(screenshotTaker.ScreenshotTaken, UploadScreenshot);
        var form = new Dictionary<string, FormField> { ["image"] = new("Screenshot.png", picture.ToPng()), ["no_story"] = new("true") };
        Client.Request("photos", "POST", form, OnUploaded);
    }

    void OnUploaded(SocialResult result)
    {
        // A missing, null or empty id counts as no photo, and then nothing is posted. WasShared
        // stands first, so a failed upload gives its message before the values are read.
        if (WasShared(result) && result.Values.GetValueOrDefault("id")?.ToString() is { Length: > 0 } photo)
        {
            // The id becomes part of an address, so it is escaped: a "/" in it turns into "%2F"
            // and can't start a new path segment.
            ShareFeed("", screenshotName, promotionCaption, "", MakersPages.SocialPhoto + Uri.EscapeDataString(photo),
                _ => SocialNetworkActivityEnded.Raise());
            // Stands for the finished upload and does not depend on the answer to the feed post.
            ScreenshotShareComplete.Raise();
        }
        SocialNetworkActivityEnded.Raise();
    }

    static void ShareFeed(string link, string name, string caption, string description, string picture, Action<SocialResult> done) =>
        Client.ShareFeed("", link, name, caption, description, picture, "", done);
}
