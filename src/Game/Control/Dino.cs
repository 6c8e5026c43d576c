namespace PexloGames;

/// <summary>
/// A dinosaur that stands in a scene: a wild one, one of the player's, the copy of somebody else's, or one that is only shown.
/// It binds the species and the record to the object, and tells other players what it looks like.
/// </summary>
[Unfinished("dinosaurs have no life yet")]
public sealed class Dino : PexloNetBehaviour
{
    public enum DinoPositionStatus { isInWild, isInPen, isInHabitat }

    /// <summary>The body of one age.</summary>
    [ContentRecord]
    public sealed class EvolutionGeometry
    {
        public SkinnedRenderer? mesh;
    }

    /// <summary>Below this share of its health a dinosaur is injured.</summary>
    public const float INJURED_HEALTH_THRESHOLD = 0.2f;

    public MovementProfile movementProfile = null!;
    public SceneObject? saddle;
    public SceneObject saddleNode = null!;
    public SceneObject? saddleNodeNPC;
    public SceneObject? contextWheelNode;
    public SceneObject? cameraNode, frontCameraNode;
    public SceneObject mountingNode = null!;
    public SceneObject? foodNode;

    /// <summary>One for each foot.</summary>
    public List<ParticleSystem> feetParticles = [], waterParticles = [];
    public List<ParticleSystem> flyingParticles = [];
    public int RunParticleAmount = 8, WalkParticleAmount = 3;
    public bool inWater;

    public CharacterData characterData = null!;
    public Vector3 yOffset;
    public AnimationEventSoundData? roarSoundData;
    public SceneObject? penDinoTimerHUD;
    public SceneObject? clickableColliderTransform;
    public MovingSoundMaker? movingSoundMaker;
    public float scaleToAnkRatio = 1;
    public EvolutionGeometry[] evolutionMeshes = [];
    public GroundFollowCamSettings? groundCamSettings;
    public SceneObject? headJoint;
    public SceneObject? leftHandPoint, rightHandPoint, leftFootPoint, rightFootPoint;
    public EntityRigTracking? trackingPoints;

    [FromCode] public int habitatID = -1;
    [FromCode] public bool OutOfHabitat, NPCRidden, playerControlled;

    public event Action<Dino>? OnDinoPositionChange { add { } remove { } }
    public event Action? OnDinoDestroyed { add { } remove { } }
    public event Action? OnRoarStarted { add { } remove { } }
    public event Action? OnRoarFinished { add { } remove { } }

    /// <summary>Called when the dinosaur was tamed.</summary>
    public Action<Dino>? OnDinoTamed { get; set; }

    /// <summary>Called when it died.</summary>
    public Action<Dino>? OnDeath { get; set; }

    public DinoBlueprint? dinoBlueprint { get; set; }
    public Rider? Owner { get => field.Alive(); set; }
    public BattleEntity? battleEntity { get; private set; }
    public float ColliderRadius { get; private set; }
    public bool IsCaptured { get; set; }
    public bool IsMounted { get; set; }
    public QuestObjective? QuestForDino { get; set; }
    public bool IsBattleQuestDino { get; set; }
    public bool IsTameQuestDino { get; set; }
    public DinoPositionStatus dinoPositionStatus { get; set; }
    public EntityRigTracking? TrackingPoints => trackingPoints;

    public Species species => characterData.species;
    public bool canFly => false;
    public SkinnedRenderer? dinoMeshRenderer => null;
    public bool Injured => false;
    public bool Dead => false;
    public DinoAI? AI => field.Alive() ?? (field = Object.Get<DinoAI>());
    public Animator animator => field.Alive() ?? (field = Object.Get<Animator>()!);

    public void AssignBlueprint(DinoBlueprint dinoBlueprint, bool offlineDino) => this.dinoBlueprint = dinoBlueprint;
    public void DisableDinoAI() => AI?.DisableDinoAI();
    public void EnableTamedDinoAI() => AI?.StartTamedDinoBehaviour();
    public bool HealthNotFull() => false;
    public void SetDinoList(DinoRuntimeSet set) { }
    public void ToggleSaddle() { }
    public void ToggleSaddle(bool on) { }
    public void ToggleEvolutionGeometry(OnEvolutionChangedData data) { }
    public void ToggleEvolutionGeometry(bool active) { }
    public void ToggleEvolutionGeometry(int evoLevel, bool active) { }
    public void InitializeSoundMaker(IMovingSoundMakerInput soundInputInterface) { }
    public void ToggleSoundMaker(bool toggle) { }
    public void PlayRoar() { }
    public void PlayUIShopAnimation() { }
    public void RoarAnimationStateExited() { }
    public void ToggleDrinkingAnimation(bool on) { }
    public void MakeParticle(int footType, int particleSize) { }
    public void DestroyDino() => Objects.Destroy(Object);
}
