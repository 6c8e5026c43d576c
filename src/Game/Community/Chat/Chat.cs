namespace PexloGames;

/// <summary>The chat of a room. Lines with offensive words are not sent. The worst words ban the player from the chat for a while, longer each time.</summary>
public sealed class Chat : PexloNetBehaviour
{
    public enum MessageType { NORMAL, JOINED, KILLED }

    /// <summary>One line. With two players, it says that the second has defeated the first.</summary>
    public sealed record Message(string Text, NetPlayer Player, MessageType Type, NetPlayer? Player2 = null)
    {
        /// <summary>In seconds of real time.</summary>
        public double WrittenAt { get; } = Time.RealSinceStart;

        /// <summary>The names in the text. The players may be called otherwise by now.</summary>
        public string[] Names { get; } = [Player.Name, Player2?.Name ?? ""];
    }

    const int MAX_MESSAGES_TO_DISPLAY = 20;

    /// <summary>Whoever comes and goes all the time leaves space for what the others say.</summary>
    const int mostComings = 8;

    /// <summary>The limit of the input field.</summary>
    const int longestLine = 120;

    /// <summary>A line may have been on its way to the others when the connection broke.</summary>
    const float secondsOnTheWay = 1;

    /// <summary>The save key for a ban.</summary>
    public const string IsBannedKey = "PlayerIsBanned";

    const string BAN_LIFT_TIME = "ChatBanLiftTime", BAN_LENGTH_INDEX = "ChatBanLengthIndex";

    /// <summary>The save key that is set when a player whose chat is off has been told where to switch it on.</summary>
    const string knowsSwitchKey = "KnowsChatSwitch";
    const string NO_INFO_MESSAGE = "";

    static readonly PerGame<Chat?> instance = new(() => null);

    readonly List<Message> messages = [];

    /// <summary>
    /// What he wrote lately, and after a lost line what nobody has heard. That is sent again if he comes back to the same room. Lines without a
    /// time wait, because the others take only so many at once.
    /// </summary>
    readonly List<(string Text, string Room, double? SentAt)> written = [];
    double nextLineDue;
    bool wasLost;

    DateTime? banLiftTime;
    int currentChatBanIndex;

    /// <summary>Raised after every new line, and when the chat begins anew.</summary>
    public Signal<object?, EventArgs> NewChatMessage { get; } = new();

    public static Chat? Instance => instance.Value.Alive();

    static TimeInterval[] chatBanDurations =>
        [new(15, TimeUnit.minutes), new(45, TimeUnit.minutes), new(2, TimeUnit.hours), new(1, TimeUnit.days), new(4, TimeUnit.days)];

    /// <summary>Oldest first.</summary>
    public IReadOnlyList<Message> GetChatMessages() => messages;

    /// <summary>True while the local player may not write.</summary>
    public bool IsBanned => banLiftTime is not null;

    /// <summary>Returns the reason if nothing was sent, or an empty text.</summary>
    public string SendChatMessage(string text)
    {
        if (banLiftTime is { } end) return Terms.Say("You are currently banned from chatting for {TIME}", ("TIME", InWords(end - TimeProvider.Now)));

        text = ProfanityCheck.ReplaceWhitespace(text);
        if (ProfanityCheck.CheckForProfanityHeavy(text))
        {
            var length = chatBanDurations[currentChatBanIndex];
            Ban(length);
            return Terms.Say("Due to profanity, you have been banned from chatting for {TIME}",
                ("TIME", $"{length.Duration} {Terms.Say(length.UnitString())}"));
        }
        if (ProfanityCheck.CheckForProfanityForgiven(text)) return "Special characters and some words not allowed. Try a simpler message.";
        if (text.Any(static letter => char.IsLetter(letter) && !Fonts.CanShow($"{letter}"))) return NameRules.ERROR_LETTERS;

        if (ProfanityCheck.CheckForProfanityHidden(text)) AddTypedLine(text, Net.LocalPlayer);
        else Send(text);
        return NO_INFO_MESSAGE;
    }

    void Send(string text)
    {
        ForgetWhatWasHeard();
        if (Net.Room is { } room) written.Add((text, room.Name, null));
        netView?.Call(nameof(ReceiveChatMessage), Net.LocalPlayer, text);
        SendToOthers();
    }

    void SendToOthers()
    {
        double now = Time.RealSinceStart;
        for (int i = 0; i < written.Count && nextLineDue < now + FairPlay.LinesAtOnce * FairPlay.FastestLine; i++)
        {
            if (written[i].SentAt is not null) continue;

            netView?.Call(nameof(ReceiveChatMessage), To.Others, written[i].Text);
            written[i] = written[i] with { SentAt = now };
            nextLineDue = Math.Max(nextLineDue, now) + FairPlay.FastestLine;
        }
    }

    [Remote(From.Anyone, Rule.Chat)]
    public void ReceiveChatMessage(string text)
    {
        text = ProfanityCheck.ReplaceWhitespace(text);
        if (Net.Sender is not { } sender) return;
        if (PlayerAge.IsOver13) AddTypedLine(text[..Math.Min(text.Length, longestLine)], sender);
        else if (!sender.IsLocal) TellOfSwitch();
    }

    public void AddKilledMessage(NetPlayer killer, NetPlayer killed) =>
        Add(new($"{killer.Name} {Terms.Say("defeated")} {killed.Name}", killed, MessageType.KILLED, killer));
    public void AddSurvivalDiedOfHungerMessage(NetPlayer player) => Add(new($"{player.Name} {Terms.Say("starved to death")}", player, MessageType.NORMAL));
    public void AddSurvivalDiedOfThirstMessage(NetPlayer player) => Add(new($"{player.Name} {Terms.Say("died of thirst")}", player, MessageType.NORMAL));

    /// <summary>For a new room, and for a player who turns out to be too young for what the others have written.</summary>
    public void Clear()
    {
        messages.Clear();
        written.Clear();
        NewChatMessage.Raise(this, EventArgs.Empty);
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this))
        {
            Objects.Destroy(Object);
            return;
        }
        base.OnCreated();
        banLiftTime = DateText.Read(Preferences.Protected.GetText(BAN_LIFT_TIME)) is { } stored
            ? TimeProvider.EndOf(stored, LengthOf(chatBanDurations[^1])) : null;
        Preferences.Protected.SetBool(IsBannedKey, banLiftTime is not null);
        currentChatBanIndex = Math.Clamp(Preferences.Protected.GetInt(BAN_LENGTH_INDEX), 0, chatBanDurations.Length - 1);
    }

    protected override void OnStarted()
    {
        if (Net.InRoom) OnJoinedRoom();
    }

    protected override void OnJoinedRoom()
    {
        Enabled = true;
        var unheard = wasLost ? written.FindAll(static line => line.Room == Net.Room?.Name) : [];
        Clear();
        wasLost = false;
        foreach (var line in unheard) Send(line.Text);
    }

    protected override void OnConnectionFailed(LostCause cause)
    {
        wasLost = cause == LostCause.NoAnswer;
        ForgetWhatWasHeard();
    }

    void ForgetWhatWasHeard() => written.RemoveAll(static line => line.SentAt < Time.RealSinceStart - Net.SecondsUntilLost - secondsOnTheWay);

    protected override void OnLeftRoom() => Enabled = false;

    protected override void OnNetPlayerConnected(NetPlayer player) =>
        Add(new($"{player.Name} {Terms.Translation("Chat_joined") ?? "joined"}", player, MessageType.JOINED));

    protected override void OnNetPlayerDisconnected(NetPlayer player) =>
        Add(new($"{player.Name} {Terms.Say(TermOf(player.Departure))}", player, MessageType.JOINED));

    protected override void Tick()
    {
        if (written.Count > 0) SendToOthers();
        if (banLiftTime is not { } end || !TimeProvider.TimeHasPassed(end)) return;

        banLiftTime = null;
        Preferences.Protected.SetText(BAN_LIFT_TIME, "");
        Preferences.Protected.SetBool(IsBannedKey, false);
    }

    void Ban(TimeInterval length)
    {
        var end = TimeProvider.Now + LengthOf(length);
        banLiftTime = end;
        currentChatBanIndex = Math.Min(currentChatBanIndex + 1, chatBanDurations.Length - 1);
        Preferences.Protected.SetText(BAN_LIFT_TIME, DateText.Write(end));
        Preferences.Protected.SetBool(IsBannedKey, true);
        Preferences.Protected.SetInt(BAN_LENGTH_INDEX, currentChatBanIndex);
    }

    static string TermOf(WayOut way) => way switch
    {
        WayOut.Elsewhere => "Chat_Elsewhere",
        WayOut.Ended => "Chat_Ended",
        _ => "Chat_Lost",
    };

    /// <summary>Others never learn who reads the chat, because that would tell them who is a child.</summary>
    void TellOfSwitch()
    {
        if (Preferences.Plain.GetBool(knowsSwitchKey)) return;
        if (PlayerScreen.Instance is not null && !PlayerScreen.IsPlayerInWorld) return; // he would miss it

        Preferences.Plain.SetBool(knowsSwitchKey, true);
        Add(new(Terms.Say("Somebody's writing in the chat. If you're 13 or older, switch it on in the settings"), Net.LocalPlayer, MessageType.JOINED));
    }

    void AddTypedLine(string text, NetPlayer sender) => Add(new($"{sender.Name}: {text}", sender, MessageType.NORMAL), text);

    /// <param name="typed">Checked by itself, like each name and as when it was written, because what is bad depends on the words beside it.</param>
    void Add(Message message, string typed = "")
    {
        if (message.Player != Net.LocalPlayer && message.Names.Append(typed).Any(ProfanityCheck.CheckForProfanityAll))
        {
            Debug.Log("Filtered chat message: " + message.Text);
            return;
        }
        messages.Add(message);
        if (messages.Count(static one => one.Type == MessageType.JOINED) > mostComings) messages.Remove(messages.First(static one => one.Type == MessageType.JOINED));
        if (messages.Count > MAX_MESSAGES_TO_DISPLAY) messages.RemoveAt(0);
        NewChatMessage.Raise(this, EventArgs.Empty);
    }

    static TimeSpan LengthOf(TimeInterval length) => length.Unit switch
    {
        TimeUnit.minutes => TimeSpan.FromMinutes(length.Duration),
        TimeUnit.hours => TimeSpan.FromHours(length.Duration),
        _ => TimeSpan.FromDays(length.Duration),
    };

    static string InWords(TimeSpan left)
    {
        string hours = left.TotalHours >= 1 ? Terms.Measure((int)left.TotalHours, "h") + " " : "";
        return $"{hours}{Terms.Measure(left.Minutes, "m")} {Terms.Measure(left.Seconds, "s")}";
    }
}
