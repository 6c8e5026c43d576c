using System.Collections.Immutable;

namespace PexloGames;

/// <summary>Answers who presses a key that has no button now, and says why, or how he gets one. Pages, questions and films have keys of their own.</summary>
public sealed class KeyAnswers : Component
{
    /// <summary>Longer than getting on or off takes.</summary>
    const float secondsToClimb = 3;

    static readonly ImmutableArray<string> blows = ["Spell 1", "Spell 2", "Block"],
        answered = [.. blows, "Act", "Heal", "Mount", "Sneak", "Map", "Overview", "Skills", "Evolution", "Leave"];

    /// <summary>A press that has waited for its button until now is answered too, such as one that has ended a talk.</summary>
    protected override void Tick()
    {
        if (PlayerScreen.IsTyping) return;

        foreach (string deed in answered)
            if (KeyBindings.WentDown(deed)) Notice(deed, isNew: true);
            else if (Presses.Has(deed)) Notice(deed, isNew: false);
    }

    static void Notice(string deed, bool isNew)
    {
        if (WhyNot(deed) is { } words)
        {
            Presses.Take(deed);
            if (deed == "Mount" && PlayerScreen.IsWorldInSight) OwnMount.Answer();
            else if (IsMeant(deed)) Tell.Player(words, () => WhyNot(deed) != words);
        }
        else if (!isNew || Game.LocalRider is not { } rider) return; // whoever has just got on will have his buttons in a moment
        else if (rider.isInTransition)
        {
            if (deed == "Sneak" || blows.Contains(deed)) Presses.Keep(deed, secondsToClimb);
        }
        else if (WhyNothing(deed, rider) is { } reason && (rider.IsFighting || IsMeant(deed)))
        {
            bool rides = rider.MountedDino is not null, fights = rider.IsFighting;
            // Not as soon as the reason has changed: what he rides past would be gone before he has read it.
            Tell.Player(reason, () => !PlayerScreen.IsPlayerInWorld || rider.MountedDino is not null != rides || rider.IsFighting != fights);
        }
    }

    /// <summary>The key for the next line of a talk is also the main one.</summary>
    static bool IsMeant(string deed) => deed != "Act" || !PlayerScreen.IsShowingView(ViewNames.Follow) || PlayerScreen.TakesPress();

    /// <summary>Null if the key has a button, or will have one in a moment.</summary>
    static string? WhyNot(string deed)
    {
        if (DialogueManager.Instance is { IsOnTop: true, dialogueUI: var talk })
            return deed is "Act" or "Leave" || !talk.IsHeard || talk.Names(deed) ? null : "Press {Continue} to go on";
        if (PlayerScreen.IsShowingView(ViewNames.Capture))
            return deed == "Act" || PlayerScreen.Instance is { HasPopupWindowWaiting: true } ? null : "Finish taming first";
        if (!PlayerScreen.IsWorldInSight || Game.LocalRider is not { isInTransition: false } rider) return null;

        return deed == "Mount" ? OwnMount.WhyNot : WhyNotInWorld(deed, rider, rides: rider.MountedDino is not null);
    }

    /// <summary>What matters most comes first.</summary>
    static string? WhyNotInWorld(string deed, Rider rider, bool rides)
    {
        bool strikes = blows.Contains(deed), sneaksInSaddle = deed == "Sneak" && rides;
        if (PlayerScreen.IsShowingView(ViewNames.Main) && (strikes || sneaksInSaddle || deed is "Act" or "Heal")) return "That doesn't work from up here. Press {Leave} to go back";
        if (rider.joyPawn.isFlying && (strikes || sneaksInSaddle || deed == "Act")) return Needs.Ground.WhyNot();
        if (sneaksInSaddle)
            return rider.PlayingAsDino ? "Dinosaurs can't sneak" : OwnMount.CanWorkOnFoot ? "Nobody sneaks in the saddle. Get off with {Mount}" : "Nobody sneaks in the saddle";

        if (deed == "Heal" && NetworkRoomInfo.IsSurvivalRoom) return "There's no medicine in survival. Let it drink";
        if (!rides && NetworkRoomInfo.IsStoryRoom && (strikes || deed is "Heal" or "Skills"))
            return OwnMount.HasAny ? "That only works from the saddle. Get on your dinosaur with {Mount}" : OwnMount.NoneToRide;

        return null;
    }

    /// <summary>Why there is nothing to strike or to act on. Whoever learns to fight reads what to do.</summary>
    static string? WhyNothing(string deed, Rider rider)
    {
        if (!PlayerScreen.IsPlayerInWorld || DialogueManager.IsAnybodyTalking || TutorialManager.Instance is { currentTutorial: BattleTutorial }) return null;
        if (ActionUI.instance is not { Showing: false } || rider.targetActionAI.HasTarget) return null;

        return blows.Contains(deed) ? RiderAbilityPerforming.WhyNobody(rider)
            : deed == "Act" ? rider.riderTargettingController.WhyNothing : null;
    }
}
