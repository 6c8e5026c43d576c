/*
 * Passes an animation state's sound attributes, index by index, to the slots of the object's
 * AnimationManager, and its speed multipliers to the animator.
 */
namespace PexloGames;

/// <summary>Sets the character's movement sounds and speed when an animation state begins.</summary>
public sealed class SetSoundStateBehaviour : StateBehaviour
{
    public StateAttributes[] stateSoundAttributes = [];
    public string speedMultiplierName = "SpeedMod";

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        var slots = animator.Object.Get<AnimationManager>()?.stateSoundAttributes;
        for (int i = 0; i < stateSoundAttributes.Length; i++)
        {
            var attributes = stateSoundAttributes[i];
            // An entry without a clip leaves its slot unchanged. Without a manager the comparison
            // with null is false, so only speeds are set.
            if (attributes.audioClip is not null && i < slots?.Length) slots[i] = attributes;
            if (attributes.modifySpeedMultiplier) animator.SetFloat(speedMultiplierName, attributes.speedMultiplierValue);
        }
    }
}
