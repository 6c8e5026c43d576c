using Engine;
using PexloGames;

/// <summary>Fights with the keys, as a player does who strikes all the time, heals when it gets tight, and blocks some of the attacks that he sees coming.</summary>
sealed class Fighter(RunningGame game, ScriptedPlayer player)
{
    const float secondsPerLook = 0.1f, secondsPerStrike = 0.6f, secondsPerSpell = 5, tight = 0.35f;

    BattleEntity? answered;
    float owedBlocks;

    /// <summary>Ends when nobody fights him any more or he has lost, at the latest after that many seconds. He blocks that share of the attacks.</summary>
    public void Fight(float seconds, float blocks)
    {
        float passed = 0, sinceStrike = 0, sinceSpell = 0, calmFor = 0, lowest = 1;
        int medicine = 0;
        while (passed < seconds && calmFor < 2 && Health() is { } health and > 0)
        {
            lowest = MathF.Min(lowest, health);
            bool isHurt = health < tight && medicine < 4;
            if (MustBlock(blocks)) player.Press(Key.Digit3);
            else if (isHurt && sinceSpell > 1)
            {
                player.Press(Key.Digit4);
                (medicine, sinceSpell) = (medicine + 1, 0);
            }
            else if (sinceSpell > secondsPerSpell)
            {
                player.Press(Key.Digit1);
                sinceSpell = 0;
            }
            else if (sinceStrike > secondsPerStrike)
            {
                player.Press(Key.Space);
                sinceStrike = 0;
            }
            player.Run(secondsPerLook);
            (passed, sinceStrike, sinceSpell) = (passed + secondsPerLook, sinceStrike + secondsPerLook, sinceSpell + secondsPerLook);
            calmFor = IsFought() ? 0 : calmFor + secondsPerLook;
        }
        Console.WriteLine(FormattableString.Invariant($"{(Health() is > 0 ? IsFought() ? "still fighting" : "won" : "lost")} after {passed:0} s with {Health():P0} health, {lowest:P0} at the worst, {medicine} times medicine"));
    }

    float? Health()
    {
        using var _ = game.Enter();
        return Game.LocalDinoBattleEntity is { } mine ? mine.CurrentHealth / mine.GetMaxHP() : null;
    }

    bool IsFought()
    {
        using var _ = game.Enter();
        return Game.LocalDinoBattleEntity?.InCombat == true || Game.LocalRider?.battleEntity.InCombat == true;
    }

    bool MustBlock(float share)
    {
        using var _ = game.Enter();
        var attacker = BattleEntity.All.FirstOrDefault(static foe => foe.AsBlockable is { IsCastingBasicAttackOnUs: true, IsAttacking: true, InBlockingWindow: true });
        if (attacker == answered) return false;

        answered = attacker;
        if (attacker is not null) owedBlocks += share;
        if (owedBlocks < 1) return false;

        owedBlocks--;
        return true;
    }
}
