namespace PexloGames;

/// <summary>A small creature that keeps the player company.</summary>
[Unfinished("it does not walk")]
public sealed class Companion : Component
{
    const string LOCK_STATUS_SUFFIX = "_LockStatus";

    /// <summary>No other has it.</summary>
    public string nickname = "";
    public CompanionBuff Buff;

    /// <summary>In percent.</summary>
    public int BuffAmount;
    public int gemCost = 200;
    public bool startsUnlocked;

    /// <summary>Where it stands on the screen on which players change their look.</summary>
    public Vector3 tabButtonOffset, characterAppearanceUIOffset;

    /// <summary>The player owns it.</summary>
    public bool Unlocked { get; private set; }

    public void Unlock() => Unlocked = Preferences.Plain.SetBool(nickname + LOCK_STATUS_SUFFIX, true);

    protected override void OnCreated() => Unlocked = startsUnlocked || Preferences.Plain.GetBool(nickname + LOCK_STATUS_SUFFIX);
}
