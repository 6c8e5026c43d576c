namespace PexloGames;

/// <summary>One task of the story. The asset's name is usually the text that the player reads, and the key of its translations.</summary>
public abstract partial class QuestObjective : DataAsset
{
    public const int MAX_NUM_OF_SPAWNED_DINOS_PER_QUEST = 99;

    static readonly PerGame<Dictionary<QuestObjective, int>> progress = new(() => []);

    public int requiredProgress = 1;

    /// <summary>Whoever has so many of what it asks for need not get any more. At 0 only what he does from now on counts.</summary>
    public int countsFrom;

    /// <summary>The index in its group.</summary>
    public int Index { get; set; }
    public int RequiredProgress => requiredProgress;

    /// <summary>What the player reads.</summary>
    public virtual string Title => AssetName;

    /// <summary>Kept in memory only; <see cref="QuestModel"/> saves it.</summary>
    public int Progress
    {
        get => progress.Value.GetValueOrDefault(this);
        set => progress.Value[this] = Math.Clamp(value, 0, Math.Max(requiredProgress, 0));
    }

    public bool Complete => Progress >= requiredProgress;

    /// <summary>True if <see cref="GoTo"/> shows a way through the world. A page that covers the world is closed first.</summary>
    public abstract bool GoToActionDrawsPath { get; }

    /// <summary>True if the player had done it before it was asked for. He may not be able to do it again.</summary>
    public virtual bool IsDoneAlready => false;

    /// <summary>How far he came before anybody asked him to.</summary>
    public virtual int ProgressAlready => IsDoneAlready ? requiredProgress : countsFrom > 0 ? Math.Max(0, Owned - countsFrom + requiredProgress) : 0;

    /// <summary>How many he has of what it asks for.</summary>
    protected virtual int Owned => 0;

    /// <summary>False if there is no amount to count.</summary>
    public virtual bool IsCounted => true;

    /// <summary>True if the player has to keep his mind on it, so that nobody should offer or ask him anything else before it is done.</summary>
    public virtual bool NeedsAttention => false;

    /// <summary>The timer that the objective waits for, such as research. Meanwhile the player is led to another objective.</summary>
    public virtual TimeDelay? Waiting => null;

    /// <summary>The place of the objective, if it has only one.</summary>
    public virtual SceneTransformExposedRef? Place => null;

    /// <summary>Its place if that is in another area, so that nothing of it stands here. Otherwise null.</summary>
    public SceneTransformExposedRef? PlaceElsewhere => Place is { IsSet: true } place && !place.IsIn(Scenes.Active) ? place : null;

    /// <summary>The path of the area to which he has to travel next for it. Null if he can stay.</summary>
    public virtual string? AreaAhead => PlaceElsewhere?.scenePath;

    /// <summary>What the player reads when he asks for the way, if he needs something else first.</summary>
    public virtual string? Advice => null;

    /// <summary>The dinosaur that the player should ride for it, as long as he has left it at home.</summary>
    public virtual PlayerDino? MountAtHome => null;

    /// <summary>True as long as he has not brought it. Without it his arrival doesn't count.</summary>
    public virtual bool LacksMount => MountAtHome is not null;

    /// <summary>The dinosaur at home that he is shown when he asks for the way.</summary>
    public virtual PlayerDino? MountToShow => MountAtHome;

    /// <summary>The page on which the player does it, if it has one.</summary>
    public virtual ViewNames? Page => null;

    /// <summary>All dinosaurs of the player, those in the pen too.</summary>
    protected static IEnumerable<PlayerDino> AllOfHis => HabitatManager.Instance.GetAllInhabitants().Concat(PenManager.Instance?.Waiting ?? []);

    /// <summary>True if he can use this dinosaur for it, and has no other of its species.</summary>
    public bool Needs(Dino dino) =>
        !Complete && CanUse(dino) && !AllOfHis.Any(other => other != dino.dinoBlueprint && other.characterData.species == dino.characterData.species);

    protected virtual bool CanUse(Dino dino) => false;

    /// <summary>The text if content gives the objective no name.</summary>
    protected virtual string UsualName => "Go to destination";

    /// <summary>Shows the player where to go or what to press.</summary>
    public abstract void GoTo(QuestController questController);

    /// <summary>Called when he asks for help with it: whoever has lost what he cannot do without gets it again.</summary>
    public virtual void Equip() { }

    /// <summary>Creates the objective's things in a scene. Called for every scene that is loaded while the objective is open.</summary>
    public abstract void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller);

    /// <summary>Called when the player has done it, before he gets the reward.</summary>
    public virtual void OnDone(QuestController controller) { }

    public void SetName() => AssetName = UsualName;

    protected override void OnLoaded()
    {
        if (AssetName == "") SetName();
    }
}
