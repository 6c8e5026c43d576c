namespace Modeller.Creatures;

/// <summary>
/// Numbers of one species or kind: a control's name with a factor scales this control; "time" and "stride" scale its clips;
/// the others tell how it stands.
/// </summary>
sealed class Tuning(IReadOnlyDictionary<string, float[]> species, IReadOnlyDictionary<string, float[]> kind, float scale)
{
    public float Factor(string name) => Find(name)?[0] ?? 1;

    public float[]? Find(string name) => species.GetValueOrDefault(name) ?? kind.GetValueOrDefault(name);

    Vector3 Place(string name) => Find(name) is { } numbers ? new Vector3(numbers[0], numbers[1], numbers[2]) * scale : default;

    /// <summary>Closes a jaw that was modelled open, in degrees.</summary>
    public float ShutJaw => Find("shut")?[0] ?? 0;
    public float StandingHeight => (Find("height")?[0] ?? 1) * scale;
    /// <summary>How a flyer's trunk moves and turns from its flying pose to stand on the ground.</summary>
    public Vector3 StandingBody => Place("standBody");
    public Vector3 StandingTurn => Find("standTurn") is { } turn ? new(turn[0], 0, 0) : default;

    /// <summary>Where a flyer's feet stand, or where a rider's stirrups and reins are, seen from the hip.</summary>
    public Vector3 HoldOf(Limb limb) => Place(limb.IsFore ? "hand" : "foot") * new Vector3(limb.IsLeft ? 1 : -1, 1, 1);
}
