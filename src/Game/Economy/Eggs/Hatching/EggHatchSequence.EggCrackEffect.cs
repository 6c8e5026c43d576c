namespace PexloGames;

public sealed partial class EggHatchSequence
{
    /// <summary>One part of the show. It stands beside the sequence, which tells it when to begin.</summary>
    public abstract class EggCrackEffect : Component
    {
        protected EggShow eggCrackSequence { get; private set; } = null!;

        /// <summary>For effects that only a bought egg has.</summary>
        protected EggHatchSequence Stage => (EggHatchSequence)eggCrackSequence;

        protected override void OnCreated() => eggCrackSequence = Object.Get<EggShow>()!;

        /// <summary>Shows every share of a way from 0 to 1, one a frame. With speed 1 it takes a second.</summary>
        protected static IEnumerator<Wait> Along(float speed, Action<float> show)
        {
            for (float t = 0; t < 1; t += Time.Delta * speed)
            {
                show(t);
                yield return Wait.NextFrame;
            }
            show(1);
        }
    }

    /// <summary>Covers the picture: with black before the show, with white when the shell bursts.</summary>
    public sealed class ImageFader : EggCrackEffect
    {
        const float speed = 1.4f;

        Sprite Screen => Stage.blackBG;

        public void Cover(Colour colour)
        {
            Screen.Object.ActiveSelf = true;
            (Screen.Colour, Screen.alpha) = (colour, 1);
        }

        public void FadeOut() => Start(Along(speed, t =>
        {
            Screen.alpha = 1 - t;
            if (t == 1) Screen.Object.ActiveSelf = false;
        }));
    }

    /// <summary>Moves the camera from one mark to another.</summary>
    public sealed class CameraZoomer : EggCrackEffect
    {
        Routine? way;

        /// <summary>Jumps there without a swing.</summary>
        public void Warp(SceneObject to) => Place(to.Position, to.Rotation);

        public void ZoomFromTo(SceneObject from, SceneObject to, float speed)
        {
            Stop(way);
            way = Start(Along(speed, t => Place(EaseMath.Hermite(from.Position, to.Position, t), Quaternion.Slerp(from.Rotation, to.Rotation, EaseMath.Hermite(0, 1, t)))));
        }

        void Place(Vector3 position, Quaternion rotation)
        {
            var camera = eggCrackSequence.Watcher!;
            (camera.Position, camera.Rotation) = (position, rotation);
        }
    }

    /// <summary>Turns the camera around the nest.</summary>
    public sealed class CameraRotator : EggCrackEffect
    {
        /// <summary>Degrees a frame. When it is to stop, it comes to rest after as many as a second had.</summary>
        const float full = 0.75f;

        float currentSpeed, desiredSpeed;

        SceneObject Dolly => Stage.cameraRotatorDolly;

        public void StartRotation() => currentSpeed = desiredSpeed = full;
        public void Stop() => desiredSpeed = 0;

        /// <summary>From the side, slower and slower, to where it was.</summary>
        public void SwingIn()
        {
            Dolly.LocalRotation = Turn.Yaw(full * (Time.FramesPerSecond - 1));
            StartRotation();
            Stop();
        }

        public void Rest()
        {
            currentSpeed = desiredSpeed = 0;
            Dolly.LocalRotation = Quaternion.Identity;
        }

        protected override void Tick()
        {
            currentSpeed = float.Lerp(currentSpeed, desiredSpeed, Time.Delta);
            Dolly.LocalAngles -= new Vector3(0, currentSpeed, 0);
        }
    }
}
