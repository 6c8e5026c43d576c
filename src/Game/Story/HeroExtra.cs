namespace PexloGames;

/// <summary>Somebody in a film who looks like the player.</summary>
public sealed class HeroExtra : Component
{
    const float secondsToRise = 1.1f;

    /// <summary>The animator's flag that he begins with, and the seconds after which it ends.</summary>
    public string begins = "";
    public float seconds;

    /// <summary>A flag that he has for a moment after that: whoever has lain on the ground crouches before he stands.</summary>
    public string risesBy = "";

    /// <summary>If set, he crouches down after so many seconds, and stays there.</summary>
    public float crouchesAfter;

    public Mood mood;

    /// <summary>Something that he has on him after so many seconds. It says itself where it sits.</summary>
    public Template? gets;
    public float getsAfter;

    SceneObject? actor;

    protected override void OnEnabled()
    {
        if (PlayerSpawner.instance?.playerManager is not { } player) return;

        GameManager.Instance?.LoadAppearance(); // a film may begin with the game
        actor = NPCSpawner.Instance.SpawnNPC(player.appearance.CurrentCharacterAppearanceData).Object;
        actor.SetParent(Object, keepWorldPlace: false);
        if (gets is { } thing) After(Wait.Seconds(getsAfter), () => Objects.Copy(thing, actor));
        if (actor.Get<Animator>() is not { } animator) return;

        animator.mood = mood;
        if (crouchesAfter > 0) After(Wait.Seconds(crouchesAfter), () => animator.SetBool(AnimationManager.SNEAKING, true));
        if (begins == "") return;

        animator.SetBool(Animator.Hash(begins), true);
        animator.Play(begins, 1);
        After(Wait.Seconds(seconds), () =>
        {
            animator.SetBool(Animator.Hash(begins), false);
            if (risesBy == "") return;

            animator.SetBool(Animator.Hash(risesBy), true);
            After(Wait.Seconds(secondsToRise), () => animator.SetBool(Animator.Hash(risesBy), false));
        });
    }

    protected override void OnDisabled()
    {
        if (actor.Alive() is { } over) Objects.Destroy(over);
    }
}
