namespace PexloGames;

/// <summary>Lets people talk before a group of quests begins: at once, or when an activation has prepared it.</summary>
public sealed class QuestDialogueHandler : Component
{
    const string UNHEARD_KEY = "QuestTalkUnheard", GROUP_KEY = "QuestTalkGroup";
    const float secondsAfterScene = 1, secondsForOthers = 8;

    public DialogueManager dialogueManager = null!;
    public ProgressQuestController progressQuestController = null!;

    /// <summary>Who was seen or defeated tries again, and knows already what he was told.</summary>
    QuestData? heard;
    Routine? breath;

    public bool HasPlayedDialogueThisSession { get; private set; }

    /// <summary>The talk of the present group is still to come, or not yet over.</summary>
    public static bool IsTalkAhead =>
        Objects.First<QuestDialogueHandler>() is not { } handler || handler.Model?.GetCurrentQuestGroup() is { ConversationBefore: not null } group && group != handler.heard;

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

    /// <summary>A scene has prepared it. The player takes a breath first.</summary>
    public void PlayQuestDialogueAfterScene() => breath = After(Wait.RealSeconds(secondsAfterScene), PlayQuestDialogue);

    public void ResetHasPlayedDialogue() => HasPlayedDialogueThisSession = false;

    protected override void OnCreated()
    {
        progressQuestController.OnInitialised += FollowModel;
        dialogueManager.OnConversationFinished += OnHeard;
        StoryPlay.AreaPrepared += TakeBack;
        StoryPlay.AreaEntered += MakeUpFor;
    }

    protected override void OnDestroyed()
    {
        progressQuestController.OnInitialised -= FollowModel;
        dialogueManager.OnConversationFinished -= OnHeard;
        StoryPlay.AreaPrepared -= TakeBack;
        StoryPlay.AreaEntered -= MakeUpFor;
        progressQuestController.QuestsModel?.OnNewQuests -= OnNewQuests;
    }

    void FollowModel()
    {
        progressQuestController.OnInitialised -= FollowModel;
        var model = progressQuestController.QuestsModel!;
        model.OnNewQuests += OnNewQuests;
        // A group that began before anybody could hear of it.
        if (Preferences.Plain.GetText(GROUP_KEY) is not "" and var last && last != PlaceOf(model) && model.GetCurrentQuestGroup() is { } begun) Announce(begun);
        if (!Preferences.Plain.GetBool(UNHEARD_KEY, true)) heard = model.GetCurrentQuestGroup(); // when he was here last
    }

    void OnNewQuests(object? sender, EventArgs args)
    {
        if (Model?.GetCurrentQuestGroup() is not { } group || group == heard) return;

        Announce(group);
        if (!group.PlayConversationImmediately) return;

        double until = Time.SinceStart + (heard is { QuestObjectives: [.., BattleQuest] } ? secondsForOthers : 0);
        if (IsAttacked && Time.SinceStart < until) breath = After(Wait.Until(() => !IsAttacked || Time.SinceStart >= until), () => ShowQuestDialogue(group));
        else ShowQuestDialogue(group);
    }

    /// <summary>The last that he had to fight has fallen. With others at his heels he can hardly listen.</summary>
    static bool IsAttacked => Game.LocalRider is { CurrentBattleEntity.IsBeingTargetted: true };

    /// <summary>Its talk is still to be heard, also while a film prepares it.</summary>
    void Announce(QuestData group)
    {
        Preferences.Plain.SetBool(UNHEARD_KEY, group.ConversationBefore is not null);
        Preferences.Plain.SetText(GROUP_KEY, PlaceOf(progressQuestController.QuestsModel!));
    }

    static string PlaceOf(ProgressQuestModel model) => $"{OversightModel.Instance.PlayerXpBank.PlayerLevel}/{model.CurrentLevelQuestIndex}";

    /// <summary>What was to be said in the area that he has left, he does not hear in another one.</summary>
    void TakeBack(SceneReference scene)
    {
        Stop(breath);
        if (Model?.GetCurrentQuestGroup() is { ConversationBefore: { } talk }) dialogueManager.Withdraw(talk);
    }

    /// <summary>Who has left the game or the area before all was said hears it when he is back. What was prepared for him he hears in its place, and after its film.</summary>
    void MakeUpFor(SceneReference scene)
    {
        if (!Preferences.Plain.GetBool(UNHEARD_KEY) || Model?.GetCurrentQuestGroup() is not { } group) return;

        bool isElsewhere = group.QuestObjectives is [{ Place: { IsSet: true } place }, ..] && place.scenePath != scene.ScenePath;
        bool isPrepared = group.RepeatableQuestActivations.OfType<InSceneRefActivation>().Any(static activation => activation.LeadsToTalk);
        if (group.PlayConversationImmediately || !isElsewhere && !isPrepared) ShowQuestDialogue(group);
    }

    void OnHeard(object? sender, ConversationArgs talk)
    {
        if (Model?.GetCurrentQuestGroup() is not { } group || talk.Convo != group.ConversationBefore) return;

        heard = group;
        Preferences.Plain.SetBool(UNHEARD_KEY, false);
    }

    void ShowQuestDialogue(QuestData questData)
    {
        if (questData.ConversationBefore is not { } conversation || dialogueManager.IsAboutToHear(conversation)) return; // a film and an arrival may both ask for it

        HasPlayedDialogueThisSession = true;
        Preferences.Plain.SetBool(UNHEARD_KEY, true);
        dialogueManager.PlayOrQueueConversation(conversation, canSkip: true);
    }
}
