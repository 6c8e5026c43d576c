using System.Numerics;

namespace Engine;

/// <summary>Shows the view of one of its child cameras, depending on the state of a character, with its own lens.</summary>
public sealed class StateDrivenCamera : VirtualCamera, IParentCamera
{
    public Animator? animatedTarget;

    /// <summary>The camera for each state, by the state's name. In all other states the first child is used.</summary>
    public Dictionary<string, VirtualCamera> cameraOfState = [];

    /// <summary>The seconds for the change from one child camera to another.</summary>
    public float blendSeconds = 0.5f;

    /// <summary>How high the camera has to be at a place to pass over a body on its way from one child to another.</summary>
    public Func<Vector3, float>? HeightOver { set => passage.HeightOver = value; }

    readonly CameraPassage passage = new();
    VirtualCamera? liveChild;
    CameraPose pose;
    float? glideSeconds;
    float cutsFor, turned, turningSpeed;

    public VirtualCamera? LiveChild => liveChild.Alive();

    internal override CameraPose Pose => pose;

    /// <summary>
    /// Whatever a child sees next comes as slowly as another child would, or in so many seconds, also if another child takes over meanwhile.
    /// To be called before a child is turned or put elsewhere.
    /// </summary>
    public void Glide(float? seconds = null)
    {
        glideSeconds = seconds;
        cutsFor = 0;
        passage.Begin(seconds ?? blendSeconds);
    }

    /// <summary>Whatever a child sees next is shown at once, also if another child takes over now: the character may need a moment to change his state.</summary>
    public void Cut()
    {
        Glide(0);
        cutsFor = blendSeconds;
    }

    internal override void Place(float delta, bool isNew)
    {
        var wanted = ForState();
        if (!passage.IsOnTheWay) glideSeconds = null;
        if (wanted != LiveChild || isNew) passage.Begin(isNew || cutsFor > 0 ? 0 : glideSeconds ?? blendSeconds);
        cutsFor -= delta;
        liveChild = wanted;
        passage.Subject = animatedTarget.Alive()?.Object.Position;
        pose = KeepCharacter(passage.Show((wanted?.Update(delta) ?? base.Pose) with { Lens = base.Pose.Lens }, delta), delta, isNew);
        (Object.Position, Object.Rotation) = (pose.Position, pose.Rotation);
    }

    /// <summary>On the way from one view to the next, the character may go elsewhere. The picture turns so far that he stays in it.</summary>
    CameraPose KeepCharacter(CameraPose way, float delta, bool isNew)
    {
        const float mostAside = 20, seconds = 0.15f, secondsBack = 0.3f; // degrees

        float missing = 0;
        if (passage.IsOnTheWay && animatedTarget.Alive() is { } character)
        {
            float aside = Numbers.AngleAbout(way.Forward with { Y = 0 }, (character.Object.Position - way.Position) with { Y = 0 }, Vector3.UnitY);
            missing = aside - Math.Clamp(aside, -mostAside, mostAside);
        }
        if (isNew) (turned, turningSpeed) = (0, 0);
        else turned = Numbers.Smooth(turned, missing, ref turningSpeed, MathF.Abs(missing) < MathF.Abs(turned) ? secondsBack : seconds, delta);
        return way with { Rotation = Turn.Yaw(turned) * way.Rotation };
    }

    VirtualCamera? ForState()
    {
        if (animatedTarget.Alive() is { } character && cameraOfState.TryGetValue(character.NextState?.Name ?? character.State.Name ?? "", out var camera)
            && camera.Alive() is { IsActive: true } found) return found;

        for (int i = 0; i < Object.Children.Count; i++)
            if (Object.Children[i].Get<VirtualCamera>() is { IsActive: true } first) return first;
        return null;
    }
}
