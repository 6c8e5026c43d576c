namespace PexloGames;

/// <summary>One side of a conversation: a model of the speaker, his name, and the text that is being written.</summary>
public sealed class DialogueDisplayer : Component
{
    /// <summary>Seconds for a line that sets no time of its own.</summary>
    public const float DEFAULT_AUTO_SKIP_TIME = 20;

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

    /// <summary>The parent of the model of the player's character.</summary>
    public SceneObject? modelPosition;
    public Label nameLabel = null!;
    public DialogueLocalizedUILabel dialogueLabel = null!;
    public Typewriter typewriter = null!;

    /// <summary>Shown when the line is complete and waits for a click.</summary>
    public SceneObject? nextSign;

    SceneObject? playerModel { get => field.Alive(); set; }
    SceneObject? shown { get => field.Alive(); set; }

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

    /// <summary>Shows or hides the first child, which contains everything else.</summary>
    public void TogglePanel(bool on)
    {
        var panel = Object.Children[0];
        if (panel.ActiveSelf == on) return;

        panel.ActiveSelf = on;
        if (!on) return;
        foreach (var tweener in panel.GetAllBelow<Tweener>())
        {
            tweener.ResetToBeginning();
            tweener.PlayForward();
        }
    }

    public void OnStartConversation() => UpdatePlayerModel();

    /// <summary>Copies the player's character with its current look.</summary>
    public void UpdatePlayerModel()
    {
        if (isNPCDialogue || modelPosition.Alive() is not { } place || Game.LocalRider is not { } rider) return;

        Objects.Destroy(playerModel);
        playerModel = Objects.Copy(rider.baseModelRef, place);
        (playerModel.LocalPosition, playerModel.LocalRotation) = (Vector3.Zero, Quaternion.Identity); // a rider's model is lifted into the saddle
        playerModel.SetLayerBelow((int)Layers.Widgets);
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
        shown?.Get<Animator>()?.IsSpeaking = true;
    }

    public void ShowCharacter(DialogueLine line)
    {
        HideAllCharacters();
        shown = Npcs.FirstOrDefault(npc => npc.character == line.Speaker) is { } somebody ? somebody.model : playerModel;
        shown?.ActiveSelf = true;
    }

    public void HideAllCharacters()
    {
        FallSilent();
        foreach (var npc in Npcs)
            if (npc.model.Alive() is { } person) person.ActiveSelf = false;
        if (playerModel is { } player) player.ActiveSelf = false;
    }

    public void SkipToEnd() => typewriter.Finish();

    public void Clear() => dialogueLabel.SetText("");

    protected override void OnCreated()
    {
        typewriter.Finished.Add(() => DisplayFinished = true);
        typewriter.Finished.Add(FallSilent);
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
