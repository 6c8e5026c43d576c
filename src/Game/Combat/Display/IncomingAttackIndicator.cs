/*
 * Decides in every Tick whether the ring is shown: the ridden dinosaur must be free to block, and
 * the attacker must be casting a basic attack on the player that can be blocked. Initialize
 * supplies the attacker and the object to follow; until then the ring stays hidden. A click goes
 * through the same cast call as the ability buttons.
 */
namespace PexloGames;

/// <summary>Warns of an attack with a ring that shrinks until the hit. A click on it blocks.</summary>
public sealed class IncomingAttackIndicator : Component
{
    /// <summary>The ring around the icon.</summary>
    public Sprite indicatorSprite = null!;
    public Button button = null!;

    BlockingDecorator? attacker;
    float startWidth;

    /// <param name="target">The part that strikes.</param>
    public void Initialize(SceneObject target, BlockingDecorator attackerBlocking)
    {
        Object.Get<UIFollowTarget>()!.target = target;
        attacker = attackerBlocking;
    }

    protected override void OnCreated()
    {
        button.Clicks.Add(RaiseOnButtonPressed);
        // Remembered before the first Show, which overwrites the width; each later size is a share
        // of this one.
        startWidth = indicatorSprite.Size.X;
        Hide();
    }

    protected override void Tick()
    {
        if (Game.LocalDinoBattleEntity is { IsFreeToBlock: true } ridden
            && attacker is { IsCastingBasicAttackOnUs: true, CanBeBlocked: true }) Show(ridden);
        else Hide();
    }

    void Show(BattleEntity ridden)
    {
        indicatorSprite.Colour = BlockTierSpriteSwapper.ColourOf(ridden.AsBlockable.GetBlockCount());
        button.Enabled = true;
        indicatorSprite.alpha = 1;
        // A start width of 100 and a progress of 0.25 give 75, and a progress of 1 gives 0. Height
        // follows width, so the ring stays as high as it is wide.
        indicatorSprite.width = indicatorSprite.height = MathF.Floor(startWidth * (1 - Math.Clamp(attacker!.normProgressInBlockingWindow, 0, 1)));
    }

    void Hide()
    {
        // Only the alpha and the button change. The object itself stays active, so that Tick can
        // show the ring again.
        indicatorSprite.alpha = 0;
        button.Enabled = false;
    }

    static void RaiseOnButtonPressed()
    {
        if (ActionUI.instance is not { } bar) return;

        // The slot of the block is looked up at each click, because the cast call takes an index
        // and not a spell. Without a Block in the bar nothing happens.
        for (int i = 0; i < bar.abilityButtons.Length; i++)
            if (bar.abilityButtons[i].ability is Block) UIManager.OnAbilityCast(i);
    }
}
