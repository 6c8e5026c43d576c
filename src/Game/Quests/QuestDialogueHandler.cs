namespace PexloGames;

/// <summary>Starts the talk that introduces a group of quests, either at once or when an activation asks for it.</summary>
public sealed class QuestDialogueHandler : Component
{
    const string unheardKey = "QuestTalkUnheard", groupKey = "QuestTalkGroup", localKey = "QuestTalkIsLocal";
    const float secondsAfterScene = 1, secondsForOthers = 8;

    /// <summary>Long enough to see who was healed get up.</summary>
    const float secondsForPatient = 3;

    public DialogueManager dialogueManager = null!;
    public ProgressQuestController progressQuestController = null!;

    /// <summary>The group whose talk the player has heard. If he starts it again after a defeat, the talk is not repeated.</summary>
    QuestData? heard;
    Routine? breath;

    public bool HasPlayedDialogueThisSession { get; private set; }

    /// <summary>True if the talk of the current group is still to come or not over yet.</summary>
    public static bool IsTalkAhead =>
        Objects.First<QuestDialogueHandler>() is not { } handler
            || handler.Model?.GetCurrentQuestGroup() is { ConversationBefore: not null } group && group != handler.heard;

    /// <summary>True if its people only draw breath: something else has just ended.</summary>
    public static bool IsAboutToSpeak => Objects.First<QuestDialogueHandler>() is { breath: { HasEnded: false } };

    /// <summary>True if the player is still to hear what he is asked for next, or hears it now. It looks odd if he has done it by then.</summary>
    public static bool IsAskingSoon => DialogueManager.IsAnybodyTalking || IsAboutToSpeak;

    ProgressQuestModel? Model
    {
        get
        {
            if (progressQuestController.QuestsModel is { } model) return model;

            Debug.LogError($"Can't show dialogue, QuestModel is null! -- '{progressQuestController.Object.Name}'");
            return null;
        }
    }

    public void PlayQuestDialogue()
    {
        if (Model?.GetCurrentQuestGroup() is { } group) ShowQuestDialogue(group);
    }

    /// <summary>Lets a player who leaves before the talk begins hear it when he comes back.</summary>
    public void AnnounceQuestDialogue()
    {
        if (Model?.GetCurrentQuestGroup() is { } group) Announce(group);
    }

    /// <summary>Called after a film. The talk follows after a short pause.</summary>
    public void PlayQuestDialogueAfterScene() => breath = After(Wait.RealSeconds(secondsAfterScene), PlayQuestDialogue);

    public void ResetHasPlayedDialogue() => HasPlayedDialogueThisSession = false;

    protected override void OnCreated()
    {
        Hear(progressQuestController.OnInitialised, FollowModel);
        Hear(dialogueManager.OnConversationFinished, OnHeard);
        Hear(StoryPlay.AreaPrepared, TakeBack);
        Hear(StoryPlay.AreaEntered, MakeUpFor);
    }

    void FollowModel()
    {
        Unhear(progressQuestController.OnInitialised, FollowModel);
        var model = progressQuestController.QuestsModel!;
        Hear(model.OnNewQuests, OnNewQuests);
        // The group began while nobody listened, for example on the way to a match.
        if (Preferences.Plain.GetText(groupKey) is not "" and var last && last != PlaceOf(model) && model.GetCurrentQuestGroup() is { } begun) Announce(begun);
        if (!Preferences.Plain.GetBool(unheardKey, true)) heard = model.GetCurrentQuestGroup(); // when he was here last
    }

    void OnNewQuests(object? sender, EventArgs args)
    {
        if (Model?.GetCurrentQuestGroup() is not { } group || group == heard) return;

        Announce(group);
        if (!group.PlayConversationImmediately || IsFilmAhead(group)) return;

        var before = heard?.QuestObjectives[^1];
        double until = Time.SinceStart + secondsForOthers;
        if (before is HealQuest) breath = After(Wait.Seconds(secondsForPatient), () => ShowQuestDialogue(group));
        else if (before is BattleQuest && IsAttacked) breath = After(Wait.Until(() => !IsAttacked || Time.SinceStart >= until), () => ShowQuestDialogue(group));
        else ShowQuestDialogue(group);
    }

    /// <summary>The player has won his fight but others still attack him, so a talk waits.</summary>
    static bool IsAttacked => Game.LocalRider is { IsAttacked: true };

    /// <summary>Saves that the group's talk is still to be heard, even if it starts only after a film.</summary>
    void Announce(QuestData group)
    {
        Preferences.Plain.SetBool(unheardKey, group.ConversationBefore is not null);
        Preferences.Plain.SetBool(localKey, PlaceOfDeed(group)?.IsIn(Scenes.Active) == true);
        Preferences.Plain.SetText(groupKey, PlaceOf(progressQuestController.QuestsModel!));
    }

    /// <summary>Called if the saved group has another number by now, so that its talk is not taken for a new one.</summary>
    internal static void Renumber(int before, int now)
    {
        if (Preferences.Plain.GetText(groupKey) == PlaceOf(before)) Preferences.Plain.SetText(groupKey, PlaceOf(now));
    }

    static string PlaceOf(ProgressQuestModel model) => PlaceOf(model.CurrentLevelQuestIndex);
    static string PlaceOf(int group) => $"{OversightModel.Instance.PlayerXpBank.PlayerLevel}/{group}";

    /// <summary>Removes a talk from the queue if the player leaves the area in which it belongs.</summary>
    void TakeBack(SceneReference scene)
    {
        Stop(breath);
        if (Model?.GetCurrentQuestGroup() is { ConversationBefore: { } talk }) dialogueManager.Withdraw(talk);
    }

    /// <summary>
    /// Starts a talk that was interrupted because the player left the game or the area. A talk that follows a film, or belongs to a
    /// certain place, waits until he is there; so does one that began in the area of which it speaks.
    /// </summary>
    void MakeUpFor(SceneReference scene)
    {
        if (!Preferences.Plain.GetBool(unheardKey) || Model?.GetCurrentQuestGroup() is not { } group) return;

        bool isElsewhere = PlaceOfDeed(group) is { } place && place.scenePath != scene.ScenePath;
        if (!IsFilmAhead(group) && (!isElsewhere || group.PlayConversationImmediately && !Preferences.Plain.GetBool(localKey))) ShowQuestDialogue(group);
    }

    static SceneTransformExposedRef? PlaceOfDeed(QuestData group) => group.QuestObjectives is [{ Place: { IsSet: true } place }, ..] ? place : null;

    /// <summary>True if something happens first that starts the talk afterwards, here where the player is.</summary>
    static bool IsFilmAhead(QuestData group) => group.repeatableQuestActivations.Concat(group.onceOnlyQuestActivations)
        .OfType<InSceneRefActivation>().Any(static activation => activation.LeadsToTalk);

    void OnHeard(object? sender, ConversationArgs talk)
    {
        if (Model?.GetCurrentQuestGroup() is not { } group || talk.Convo != group.ConversationBefore) return;

        heard = group;
        Preferences.Plain.SetBool(unheardKey, false);
    }

    void ShowQuestDialogue(QuestData questData)
    {
        // A film and an arrival may both ask for it.
        if (questData.ConversationBefore is not { } conversation || dialogueManager.IsAboutToHear(conversation)) return;

        HasPlayedDialogueThisSession = true;
        Preferences.Plain.SetBool(unheardKey, true);
        dialogueManager.PlayOrQueueConversation(conversation, canSkip: true);
    }
}
