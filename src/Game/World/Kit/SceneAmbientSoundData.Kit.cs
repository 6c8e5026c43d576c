/*
 * Gives the scene's ambient sound data an optional mixer group.
 */
namespace PexloGames;

public partial class SceneAmbientSoundData
{
    public MixerGroup? audioMixerGroup;
}
