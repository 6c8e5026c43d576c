using System.Numerics;

namespace Engine;

/// <summary>Draws the particles of the system beside it as small pictures that face the camera.</summary>
public sealed class ParticleRenderer : Renderer, IDrawsQuads
{
    const float skyInTheEvening = 0.7f;

    /// <summary>The additional length of a particle per unit of speed.</summary>
    public float stretch;

    /// <summary>True for bubbles and rings instead of soft dots.</summary>
    public bool isHollow;

    /// <summary>True if particles are domes, with their middle on the ground.</summary>
    public bool isDome;

    /// <summary>True if particles brighten what is behind them instead of hiding it.</summary>
    public bool isLight;

    /// <summary>True if particles take on the colour of the sky in the evening, as water does.</summary>
    public bool isLit;

    ParticleSystem? system;

    /// <summary>How much of it is left while the widgets around it fade, and the number of the last picture in which these could be seen.</summary>
    float alpha = 1;
    int shownAmongWidgets;

    ParticleSystem? System => system = system.Alive() ?? Object.Get<ParticleSystem>();

    internal override Material UsualMaterial => isLight ? Material.UsualLight : isHollow ? Material.UsualHollow : Material.UsualFlat;

    public override Bounds Bounds
    {
        get
        {
            if (System is not { ParticleCount: > 0 } shown) return new Bounds(Object.Position, Object.Position);

            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            float largest = 0;
            foreach (ref readonly var particle in shown.Particles)
            {
                (min, max) = (Vector3.Min(min, particle.Position), Vector3.Max(max, particle.Position));
                largest = MathF.Max(largest, particle.StartSize);
            }
            var box = new Bounds(min - new Vector3(largest), max + new Vector3(largest));
            return shown.main.inWorldSpace ? box : box.Through(Object.ToWorld);
        }
    }

    /// <summary>Called before each picture in which the widgets around it can be seen.</summary>
    internal void ShowAmongWidgets(float alpha) => (this.alpha, shownAmongWidgets) = (alpha, Pictures.Count + 1);

    void IDrawsQuads.Draw(CameraView view, QuadList into)
    {
        if (System is not { ParticleCount: > 0 } shown || Object.IsHidden || IsOfHiddenWidget(view.Camera)) return;

        var toWorld = Object.ToWorld;
        var light = isLit && view.Lamps.Share > 0 ? Colour.White.Toward(Sky.Now!.horizon, view.Lamps.Share * skyInTheEvening) : Colour.White;
        float scale = Vector3.TransformNormal(Vector3.UnitY, toWorld).Length();
        float back = Inbetweens.SecondsBack;
        Vector3 right = view.Camera.Object.Right, up = view.Camera.Object.Up, ahead = view.Camera.Object.Forward;
        foreach (ref readonly var particle in shown.Particles)
        {
            float age = shown.AgeBefore(particle, back), half = particle.StartSize * shown.sizeOverLifetime.At(age) * scale / 2;
            var tint = shown.colourOverLifetime.At(age);
            var colour = new Colour(particle.StartColour.R * tint.R * light.R, particle.StartColour.G * tint.G * light.G,
                particle.StartColour.B * tint.B * light.B, particle.StartColour.A * tint.A * alpha);
            var (place, velocity) = (particle.Position, particle.Velocity);
            if (back > 0) place = shown.PlaceBefore(particle, back);
            if (!shown.main.inWorldSpace) (place, velocity) = (Vector3.Transform(place, toWorld), Vector3.TransformNormal(velocity, toWorld));

            if (isDome)
            {
                Dome.Add(into, place, particle.StartSize * shown.sizeOverLifetime.At(age) / 2, toWorld, colour, view.Eye);
                continue;
            }

            Vector3 across, along;
            if (stretch > 0 && velocity.LengthSquared() > 0.0001f)
            {
                across = Vector3.Cross(ahead, velocity).Normalised() * half;
                along = velocity.Normalised() * (half + velocity.Length() * stretch / 2);
            }
            else
            {
                var (sine, cosine) = MathF.SinCos((particle.Angle - particle.Spin * back) * MathF.PI / 180);
                (across, along) = ((right * cosine + up * sine) * half, (up * cosine - right * sine) * half);
            }
            into.Add(place, across, along, colour);
        }
    }

    bool IsOfHiddenWidget(Camera camera) => camera.SeesWidgets && shownAmongWidgets < Pictures.Count && Object.GetAbove<Interface>() is not null;
}
