/*
 * Derives the stopped state from IsPlaying, so the two cannot disagree.
 */
namespace Engine;

public partial class ParticleSystem
{
    public bool IsStopped => !IsPlaying;
}
