namespace Modeller.Creatures;

/// <summary>How far a pose is on its way between standing, flying, lying and falling, 0 to 1 each.</summary>
readonly struct Amounts
{
    /// <summary>Metres for each per cent of the hip's height.</summary>
    public float Unit { get; }
    public float Fly { get; }
    /// <summary>Wings can be open on the ground too.</summary>
    public float Open { get; }
    /// <summary>Only flyers have a pose of their own for standing.</summary>
    public float Standing { get; }
    public float Bow { get; }
    public float Down { get; }
    public float Loose { get; }
    public float Limp { get; }
    public float LimpTail { get; }
    /// <summary>How firmly the feet hold the body.</summary>
    public float Hold { get; }

    public Amounts(Rig rig, Controls controls)
    {
        Unit = rig.Height / 100;
        Fly = controls[Control.Fly].X;
        Open = MathF.Max(Fly, controls[Control.Open].X);
        Standing = rig.HasWings ? 1 - Fly : 0;
        Bow = controls[Control.Bow].X * rig.BowReach;
        Down = controls[Control.Down].X;
        Loose = controls[Control.Loose].X;
        Limp = controls[Control.Limp].X;
        LimpTail = MathF.Max(Limp, controls[Control.Limp].Y);
        var saddle = controls[Control.Saddle];
        Hold = (1 - Down) * (1 - Loose) * (1 - Fly) * (1 - MathF.Max(saddle.X, saddle.Y));
    }
}
