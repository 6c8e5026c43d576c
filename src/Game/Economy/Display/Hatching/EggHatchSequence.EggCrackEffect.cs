namespace PexloGames;

public sealed partial class EggHatchSequence
{
    /// <summary>One effect of the hatching. It is a component beside the sequence, which starts it.</summary>
    public abstract class EggCrackEffect : Component
    {
        protected EggShow eggCrackSequence { get; private set; } = null!;

        /// <summary>The sequence of a bought egg, for effects that only such an egg has.</summary>
        protected EggHatchSequence Stage => (EggHatchSequence)eggCrackSequence;

        protected override void OnCreated() => eggCrackSequence = Object.Get<EggShow>()!;

        /// <summary>Calls the action each frame with a value that grows from 0 to 1. With speed 1 that takes a second.</summary>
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

    /// <summary>Covers the picture: with black before the hatching begins, with light when the shell bursts.</summary>
    public sealed class ImageFader : EggCrackEffect
    {
        const float speed = 1.4f;

        Sprite Screen => Stage.blackBG;

        public void Cover(Colour colour)
        {
            Screen.Object.ActiveSelf = true;
            Screen.Colour = colour;
            Screen.alpha = 1;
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

        /// <summary>Places the camera there at once.</summary>
        public void Warp(SceneObject to) => Place(to.Position, to.Rotation);

        public void ZoomFromTo(SceneObject from, SceneObject to, float speed)
        {
            Stop(way);
            way = Start(Along(speed, t => Place(EaseMath.Hermite(from.Position, to.Position, t),
                Quaternion.Slerp(from.Rotation, to.Rotation, EaseMath.Hermite(0, 1, t)))));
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
        /// <summary>Degrees per frame at full speed. A stopping camera turns as far as it would in one second at full speed.</summary>
        const float fullSpeed = 0.75f;

        float currentSpeed, desiredSpeed;

        SceneObject Dolly => Stage.cameraRotatorDolly;

        public void StartRotation() => currentSpeed = desiredSpeed = fullSpeed;
        public void Stop() => desiredSpeed = 0;

        /// <summary>Turns the camera from the side back to its place, slowing down on the way.</summary>
        public void SwingIn()
        {
            Dolly.LocalRotation = Turn.Yaw(fullSpeed * (Time.FramesPerSecond - 1));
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
