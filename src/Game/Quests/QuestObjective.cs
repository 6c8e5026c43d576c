namespace PexloGames;

/// <summary>One thing that the story asks of the player. Its name is what he reads, and stands in the texts of every language.</summary>
public abstract partial class QuestObjective : DataAsset
{
    public const int MAX_NUM_OF_SPAWNED_DINOS_PER_QUEST = 99;
    public const int DATA_MISSING = -1;

    static readonly PerGame<Dictionary<QuestObjective, int>> progress = new(() => []);

    public int requiredProgress = 1;

    /// <summary>Its place in the group.</summary>
    public int Index { get; set; }
    public int RequiredProgress => requiredProgress;

    /// <summary>It lasts as long as the game runs; <see cref="QuestModel"/> saves it.</summary>
    public int Progress
    {
        get => progress.Value.GetValueOrDefault(this);
        set => progress.Value[this] = Math.Clamp(value, 0, Math.Max(requiredProgress, 0));
    }

    public bool Complete => Progress >= requiredProgress;

    /// <summary>Whether <see cref="GoTo"/> shows a way through the world, so that the player has to see the world.</summary>
    public abstract bool GoToActionDrawsPath { get; }

    /// <summary>The player did it before anybody asked him to, and perhaps cannot do it again.</summary>
    public virtual bool IsDoneAlready => false;

    /// <summary>Nobody counts what has no end.</summary>
    public virtual bool IsCounted => true;

    /// <summary>While this runs nobody can get on with it: whoever has something else to do does that.</summary>
    public virtual TimeDelay? Waiting => null;

    /// <summary>Where it takes the player, if that is one certain place.</summary>
    public virtual SceneTransformExposedRef? Place => null;

    /// <summary>Shows the player where to go or what to press.</summary>
    public abstract void GoTo(QuestController questController);

    /// <summary>Puts into the scene what the player is to find there. It is asked for every scene, while the objective is open.</summary>
    public abstract void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller);
}
