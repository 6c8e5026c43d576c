namespace PexloGames;

/// <summary>The state of a rider in relation to a saddle.</summary>
enum SeatState { OnFoot, GettingOn, Riding, GettingOff, Thrown }

/// <summary>
/// Attaches the rider's model to the ground or to a saddle, and moves it between them. All questions about mounting are answered from
/// its state.
/// </summary>
sealed class RiderSeat
{
    /// <summary>The height of the model above the node that marks the saddle.</summary>
    public static readonly Vector3 AboveNode = new(0, 0.2f, 0);

    /// <summary>The height of the root above the place beside the dinosaur while the rider dismounts.</summary>
    public static readonly Vector3 AboveGround = Vector3.UnitY;

    /// <summary>The seconds after which an animation counts as finished even if its event is missing.</summary>
    const float patience = 1;

    /// <summary>A dying dinosaur staggers for so long before its rider loses his hold.</summary>
    const float secondsOfStagger = 0.7f;

    readonly Rider rider;
    readonly Action<SeatState> climbEnded;
    readonly Action dinoLeaves;
    float climbLeft, staggered;
    Vector3 saddle;
    LandingPlace landing;

    /// <param name="climbEnded">He is now as the state says.</param>
    /// <param name="dinoLeaves">The dinosaur is about to be destroyed with all that hangs on it, the figure among it.</param>
    public RiderSeat(Rider rider, Action<SeatState> climbEnded, Action dinoLeaves)
    {
        this.rider = rider;
        this.climbEnded = climbEnded;
        this.dinoLeaves = dinoLeaves;
    }

    public SeatState State { get; private set; }
    public bool IsClimbing => State is SeatState.GettingOn or SeatState.GettingOff;

    /// <summary>The dinosaur that he sits on or is mounting.</summary>
    public Dino? Dino
    {
        get => field.Alive();
        private set
        {
            rider.Unhear(field.Alive()?.Object.Leaving, dinoLeaves);
            field = value;
            rider.Hear(value.Alive()?.Object.Leaving, dinoLeaves);
        }
    }

    Animator Animator => rider.riderAnim;
    SceneObject Root => rider.Object;
    SceneObject Figure => Animator.Object;
    RiderClimb Climb => field ??= new(Animator);

    /// <summary>Mounts with an animation that starts at the model's present place.</summary>
    public void ClimbUp(Dino dino)
    {
        StandUp();
        var (stoodAt, turned) = (Figure.Position, Figure.Rotation);
        Figure.SetParent(null);
        Root.Position = dino.Object.Position;
        Root.Forward = dino.Object.Forward;
        Hang(dino.Object, Root);
        Begin(SeatState.GettingOn, dino, AnimationManager.MOUNT);
        Animator.SetBool(AnimationManager.ON_DINO, true);
        Hang(Figure, dino.saddleNode, AboveNode);
        Figure.Forward = dino.Object.Forward;
        climbLeft = Climb.GoUp(stoodAt, turned, dino.mountingNode, AboveNode) + patience;
    }

    public void ClimbDown()
    {
        EndClimb();
        if (Dino is not { } dino) return;

        Hold(null);
        dino.Object.SetParent(null);
        Figure.SetParent(null);
        landing = LandingPlace.Choose(dino.mountingNode);
        Root.Position = landing.Ground + AboveGround;
        Begin(SeatState.GettingOff, dino, AnimationManager.DISMOUNT);
        climbLeft = Climb.GoDown(landing, dino.mountingNode, dino.saddleNode) + patience;
    }

    /// <summary>Mounts without an animation.</summary>
    public void SitDown(Dino dino, Vector3 aboveNode)
    {
        EndClimb();
        if (Dino != dino) StandUp();
        Hang(dino.Object, Root);
        Figure.Rotation = dino.Object.Rotation;
        Hang(Figure, dino.saddleNode, aboveNode);
        Hold(dino);
        State = SeatState.Riding;
        Dino = dino;
    }

    /// <summary>Dismounts without an animation. The dinosaur stays where it is.</summary>
    public void StandUp()
    {
        EndClimb();
        if (Dino is not { } dino) return;

        Hold(null);
        dino.Object.SetParent(null);
        Stand();
        State = SeatState.OnFoot;
        Dino = null;
    }

    /// <summary>Finishes mounting or dismounting at once.</summary>
    public void EndClimb()
    {
        if (IsClimbing) Arrive(atOnce: true);
        if (State == SeatState.Thrown) Recover();
    }

    /// <summary>
    /// Ends an animation that was interrupted, so that the player can move again. A rider whose dinosaur dies is thrown off, and sits
    /// again if it is revived.
    /// </summary>
    public void Tick()
    {
        if (IsClimbing && (climbLeft -= Time.Delta) <= 0) Arrive(atOnce: false);
        if (State is not (SeatState.Riding or SeatState.Thrown) || Dino is not { } dino) return;

        bool isDead = dino.animator.GetBool(AnimationManager.DEAD);
        staggered = isDead ? staggered + Time.Delta : 0;
        if (staggered > secondsOfStagger && State == SeatState.Riding) FallOff(dino);
        else if (!isDead && State == SeatState.Thrown) Recover();
        if (State == SeatState.Riding) Animator.SetBool(AnimationManager.FLYING, dino.animator.GetBool(AnimationManager.FLYING));
    }

    /// <summary>Called by the animation when the rider has arrived.</summary>
    public void HearClip(SeatState climb)
    {
        if (State == climb) climbLeft = 0;
    }

    /// <summary>Lets the dinosaur react to the rider by looking round.</summary>
    void Begin(SeatState climb, Dino dino, int trigger)
    {
        State = climb;
        Dino = dino;
        Animator.SetTrigger(trigger);
        dino.animator.SetTrigger(trigger);
        HearOthers(false);
    }

    /// <summary>Takes back the signals to get on or off that an animator has not followed yet.</summary>
    static void ForgetClimb(Animator animator)
    {
        animator.ResetTrigger(AnimationManager.MOUNT);
        animator.ResetTrigger(AnimationManager.DISMOUNT);
    }

    void Arrive(bool atOnce)
    {
        HearOthers(true);
        ForgetClimb(Dino!.animator); // it may have been busy
        if (atOnce) Climb.Stop();
        if (State == SeatState.GettingOn)
        {
            if (atOnce) Hang(Figure, Dino!.saddleNode, AboveNode);
            Hold(Dino);
            State = SeatState.Riding;
        }
        else
        {
            Root.Position = landing.Ground;
            Figure.SetParent(Root);
            if (atOnce) Stand();
            else Climb.Land();
            State = SeatState.OnFoot;
            Dino = null;
        }
        if (atOnce)
        {
            ForgetClimb(Animator);
            Animator.Play(State == SeatState.Riding ? "Ride" : "Idle");
        }
        climbEnded(State);
    }

    /// <summary>Only the model falls. For the game he still rides the dinosaur until its defeat has been handled.</summary>
    void FallOff(Dino dino)
    {
        saddle = Figure.LocalPosition;
        Hold(null);
        Hear(Figure, false); // the dinosaur may have a long way to fall
        Figure.SetParent(Root);
        State = SeatState.Thrown;
        Animator.SetTrigger(AnimationManager.THROWN);
        Climb.FallOff(dino.Object, dino.headJoint.Alive() ?? dino.Object, CutsceneSequenceManager.SeesDeathFrom);
    }

    void Recover()
    {
        HearOthers(true);
        Climb.Stop();
        Figure.SetParent(Dino!.saddleNode);
        (Figure.LocalPosition, Figure.Rotation) = (saddle, Dino.Object.Rotation);
        Hold(Dino);
        State = SeatState.Riding;
        Animator.ResetTrigger(AnimationManager.THROWN);
        Animator.Play("Ride");
    }

    /// <summary>The model stands upright, even if the saddle was tilted.</summary>
    void Stand()
    {
        Hang(Figure, Root);
        Figure.Rotation = Turn.Yaw(Turn.Angles(Figure.Rotation).Y);
    }

    void Hold(Dino? dino)
    {
        var hands = rider.ikHandler;
        (hands.leftHandTarget, hands.rightHandTarget) = (dino?.leftHandPoint, dino?.rightHandPoint);
        (hands.leftFootTarget, hands.rightFootTarget) = (dino?.leftFootPoint, dino?.rightFootPoint);
        if (dino is null) Animator.SetBool(AnimationManager.FLYING, false); // with nothing below him he would go on
    }

    /// <summary>While copies of other riders mount, the animation moves them instead of received positions.</summary>
    void HearOthers(bool on)
    {
        foreach (var moved in new[] { Figure, Root, Dino!.Object }) Hear(moved, on);
    }

    void Hear(SceneObject moved, bool on)
    {
        if (!rider.mountingController.IsMine && moved.Get<CompressedTransformView>() is { } view) view.Enabled = on;
    }

    static void Hang(SceneObject thing, SceneObject under, Vector3 above = default)
    {
        thing.SetParent(under);
        thing.Position = under.Position + above;
    }
}
