namespace PexloGames;

/// <summary>One side of a conversation: a model of the speaker, his name, and the text that is being written.</summary>
public sealed class DialogueDisplayer : Component
{
    /// <summary>Seconds for a line that sets no time of its own.</summary>
    public const float DEFAULT_AUTO_SKIP_TIME = 20;

    const float secondsToAppear = 0.18f;

    /// <summary>A person of the story and the model that shows him.</summary>
    [ContentRecord]
    public sealed class CharacterModel
    {
        public Character? character;
        public SceneObject? model;
    }

    /// <summary>If there are none, this is the player's side.</summary>
    public CharacterModel firstNpc = new(), secondNpc = new();
    public CharacterModel[] otherNpcs = [];

    /// <summary>The frame around all models of this side.</summary>
    public SceneObject figure = null!;

    /// <summary>The parent of the model of the player's character.</summary>
    public SceneObject? modelPosition;
    public Label nameLabel = null!;
    public DialogueLocalizedUILabel dialogueLabel = null!;
    public Typewriter typewriter = null!;

    /// <summary>Shown when the line is complete and waits for a click.</summary>
    public SceneObject? nextSign;

    readonly SpeakingBody speaker = new();

    SceneObject? playerModel { get => field.Alive(); set; }
    SceneObject? shown { get => field.Alive(); set; }

    /// <summary>The model of whoever speaks.</summary>
    public SceneObject? Speaker => shown;

    public bool DisplayFinished
    {
        get;
        private set
        {
            field = value;
            nextSign.Alive()?.ActiveSelf = value;
        }
    }

    public float autoSkipTime { get; private set; }

    CharacterModel[] Npcs => field ??= [firstNpc, secondNpc, .. otherNpcs];
    bool isNPCDialogue => firstNpc.model.Alive() is not null;

    /// <summary>The sheet with the words.</summary>
    Widget Sheet => Object.Children[0].Get<Widget>()!;

    /// <summary>Shows or hides the words. The speaker comes and leaves by himself.</summary>
    /// <param name="isContinued">The sheet takes the place of the one on the other side, so that it seems to stay.</param>
    public void TogglePanel(bool on, bool isContinued = false)
    {
        var sheet = Sheet;
        if (sheet.Object.ActiveSelf == on) return;

        sheet.Object.ActiveSelf = on;
        if (on) sheet.alpha = isContinued ? 1 : 0;
        else speaker.Leave();
    }

    public void OnStartConversation()
    {
        UpdatePlayerModel();
        HideAllCharacters();
    }

    /// <summary>Copies the player's character with its current look.</summary>
    public void UpdatePlayerModel()
    {
        if (isNPCDialogue || modelPosition.Alive() is not { } place || Game.LocalRider is not { } rider) return;

        Objects.Destroy(playerModel);
        playerModel = Objects.Copy(rider.baseModelRef, place);
        (playerModel.LocalPosition, playerModel.LocalRotation) = (Vector3.Zero, Quaternion.Identity); // a rider's model is lifted into the saddle
        playerModel.SetLayerBelow((int)Layers.Widgets);
        Dither.Paint(playerModel); // the body may have vanished for the talk before
        Clip(playerModel);
        if (playerModel.Get<Animator>() is { } animator) animator.Enabled = true;
    }

    public void DisplayDialogue(DialogueLine line, Character playerCharacter)
    {
        DisplayFinished = false;
        nameLabel.text = line.Speaker.Name == playerCharacter.Name ? Net.PlayerName.DisplayName() : line.Speaker.Name;
        ShowCharacter(line);

        dialogueLabel.SetTextFromTerm(line.Text);
        autoSkipTime = line.AutoSkipTime == 0 ? DEFAULT_AUTO_SKIP_TIME : line.AutoSkipTime;
        typewriter.ResetToBeginning();
        if (shown?.Get<Animator>() is { } face)
        {
            face.mood = line.Mood;
            face.IsSpeaking = true;
        }
    }

    public void ShowCharacter(DialogueLine line)
    {
        var next = Npcs.FirstOrDefault(npc => npc.character == line.Speaker) is { } somebody ? somebody.model : playerModel;
        HideAllCharacters(next);
        shown = next;
        if (next.Alive() is { } model) speaker.Say(model, figure, isExcited: line.IsExclaimed);
    }

    public void HideAllCharacters(SceneObject? except = null)
    {
        FallSilent();
        foreach (var npc in Npcs)
            if (npc.model.Alive() is { } person && person != except) person.ActiveSelf = false;
        if (playerModel is { } player && player != except) player.ActiveSelf = false;
    }

    public void SkipToEnd() => typewriter.Finish();

    public void Clear() => dialogueLabel.SetText("");

    protected override void Tick()
    {
        var sheet = Sheet;
        sheet.alpha = Numbers.Toward(sheet.alpha, 1, Delta / secondsToAppear);
        speaker.Follow(isTalking: !DisplayFinished);
    }

    protected override void OnCreated()
    {
        typewriter.Finished.Add(() =>
        {
            DisplayFinished = true;
            FallSilent();
        });
        foreach (var npc in Npcs)
            if (npc.model.Alive() is { } person) Clip(person);
    }

    void FallSilent() => shown?.Get<Animator>()?.IsSpeaking = false;

    /// <summary>Clips the models, so that they are drawn behind the text.</summary>
    static void Clip(SceneObject person)
    {
        foreach (var skin in person.GetAllBelow<SkinnedRenderer>(alsoInactive: true).ToArray()) skin.Object.Add<ClippedModel>();
    }
}
