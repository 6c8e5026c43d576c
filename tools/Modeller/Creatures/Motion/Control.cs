namespace Modeller.Creatures;

/// <summary>
/// What a clip can move. It is the same for every creature; the solver turns it into joints. Rotations are degrees:
/// nod down, turn left, lean right. Distances are per cent of the hip's height.
/// </summary>
enum Control
{
    Body, Turn, Spine, Neck, Head, Tail, Jaw, ArmL, ArmR, ElbowL, ElbowR, Feet, FootL, FootR, HandL, HandR, Wing, Place,
    /// <summary>How far the mouth reaches to the ground.</summary>
    Bow,
    /// <summary>How far the trunk sinks onto the ground.</summary>
    Down,
    /// <summary>How far neck and tail fall to the ground; a second number counts for the tail alone.</summary>
    Limp,
    /// <summary>How far the feet let go and fall with the body.</summary>
    Loose,
    Fly, Open,
    /// <summary>How far the left and the right foot are held in the stirrups.</summary>
    Saddle,
    /// <summary>How far the left and the right hand are held at a point.</summary>
    Grip,
    /// <summary>How far the eyes are shut.</summary>
    Lids,
    /// <summary>
    /// How far it has swung round to the left: about its left foot, and the other goes along; or about its middle, if it stands on four.
    /// Then a second number counts for its left foot and right hand, and a third for the other two: what stands keeps its number.
    /// </summary>
    Whirl,
}

/// <summary>The value of each control at a moment.</summary>
sealed class Controls
{
    public static readonly Control[] All = Enum.GetValues<Control>();

    readonly Vector3[] values = new Vector3[All.Length];

    public ref Vector3 this[Control control] => ref values[(int)control];

    public Vector3 FootOf(Limb limb) => this[limb.IsLeft ? limb.IsFore ? Control.HandL : Control.FootL : limb.IsFore ? Control.HandR : Control.FootR];
}
