namespace PexloGames;

public sealed partial class EggHatchSequence
{
    /// <summary>One part of the show. It stands beside the sequence, which tells it when to begin.</summary>
    public abstract class EggCrackEffect : Component
    {
        protected EggHatchSequence eggCrackSequence { get; private set; } = null!;

        protected override void OnCreated() => eggCrackSequence = Object.Get<EggHatchSequence>()!;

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

        public void Cover(Colour colour)
        {
            var cover = eggCrackSequence.blackBG;
            cover.Object.ActiveSelf = true;
            (cover.Colour, cover.alpha) = (colour, 1);
        }

        public void FadeOut() => Start(Along(speed, t =>
        {
            eggCrackSequence.blackBG.alpha = 1 - t;
            if (t == 1) eggCrackSequence.blackBG.Object.ActiveSelf = false;
        }));
    }

    /// <summary>Moves the camera from one mark to another.</summary>
    public sealed class CameraZoomer : EggCrackEffect
    {
        Routine? way;

        /// <summary>Is there at once.</summary>
        public void Warp(SceneObject to) => Place(to.Position, to.Rotation);

        public void ZoomFromTo(SceneObject from, SceneObject to, float speed)
        {
            Stop(way);
            way = Start(Along(speed, t => Place(EaseMath.Hermite(from.Position, to.Position, t), Quaternion.Slerp(from.Rotation, to.Rotation, EaseMath.Hermite(0, 1, t)))));
        }

        void Place(Vector3 position, Quaternion rotation)
        {
            var camera = eggCrackSequence.hatchCamera.Object;
            (camera.Position, camera.Rotation) = (position, rotation);
        }
    }
}
