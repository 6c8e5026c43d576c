namespace PexloGames;

// The films of defeats.
partial class CutsceneSequenceManager
{
    const float secondsOfFade = 2, secondsOfLastWords = 0.4f, usualDegrees = -45;
    const float secondsAside = 1, secondsOfRest = 2, secondsSeenRising = 3;
    const float storey = 3;

    /// <summary>How long nobody can fall again.</summary>
    public const float SecondsOfDefeat = secondsAside + secondsOfRest + secondsSeenRising + secondsOfFade;

    IEnumerator<Wait> RiderDeath(Rider dead)
    {
        TakeOver(null);
        ShowFallen(dead.Object);
        foreach (var wait in Swing(dead.Object, dead.Object, 5)) yield return wait;
        FadeToBlack(true, Terms.Say("You're being carried home"));
        yield return Wait.Seconds(secondsOfFade);
        Finish();
        foreach (var wait in Return(true)) yield return wait;
    }

    IEnumerator<Wait> DinoDeath(Dino dead, bool doFadeOut)
    {
        TakeOver(null, ChatPreviewParent.Instance is { } chat ? [chat] : null);
        ShowFallen(dead.Object);
        var front = (dead.frontCameraNode.Alive() ?? dead.Object).Position - dead.Object.Position;
        var (winner, name) = dead.battleEntity?.lastKilledBy is { IsDead: false } other && other != dead.battleEntity ? (other.Object, other.Nickname) : (null, "");
        foreach (var wait in Swing(dead.Object, HeadOf(dead), (front with { Y = 0 }).Length(), winner)) yield return wait;
        string words = !NetworkRoomInfo.IsTeamPvPRoom ? "You're being carried home"
            : name == "" ? "You'll be back in a moment" : "{0} beat you. You'll be back in a moment.";
        FadeToBlack(doFadeOut, string.Format(Terms.Say(words), name));
        yield return Wait.Seconds(secondsOfFade);
        if (NetworkRoomInfo.IsStoryRoom && dead.Alive()?.Owner is { } owner) owner.DismountInstant();
        Finish();
        foreach (var wait in Return(doFadeOut)) yield return wait;
    }

    /// <summary>What stands between the camera and him gives way as in play: whoever has beaten him is often above him.</summary>
    void ShowFallen(SceneObject dead)
    {
        Shown = Fallen = dead;
        GameCamera.Instance.Object.Get<DitherCameraOccluders>()?.Enable();
    }

    /// <summary>The usual direction of the camera, seen from the dead.</summary>
    public static Vector3 SeesDeathFrom => Vector3.Transform(Vector3.UnitZ, Turn.Yaw(usualDegrees));

    /// <summary>
    /// The film of a defeat: the camera goes around the dead to his side and waits, then moves above him and rises. A winner who stands there
    /// is in the picture at first. If the player was just looking at another place, such as the cave where eggs hatch, or a cliff is in the way, it
    /// begins beside the dead.
    /// </summary>
    IEnumerable<Wait> Swing(SceneObject dead, SceneObject focus, float distance, SceneObject? winner = null)
    {
        const float farthestWinner = 20, stepBackPerUnit = 0.4f, winnersShare = 0.4f, farthestWay = 150;
        const float secondsMoreToOtherSide = 1.2f, secondsOver = 1, secondsUp = 4, rise = 8;

        if (sadMusicClip is { } music) MusicController.Instance?.FadeToClip(music, secondsAside);
        float apart = winner is null ? float.PositiveInfinity : (winner.Position - dead.Position).x0z().Length() + Footprint.Of(winner).Snout;
        if (apart > farthestWinner) winner = null;
        else distance += apart * stepBackPerUnit;
        Tweens.Kill(Eye);
        var beside = PlaceBeside(dead, distance);
        var way = new WayAround(dead.Position, Eye.Position, beside);
        if (Vector3.Distance(Eye.Position, beside) > farthestWay || way.IsOverCliff)
        {
            (Eye.Position, Eye.Rotation, cutsceneCamera.ComesWithin) = (beside, Turn.Look(Seen() - beside), 0);
            way = new(dead.Position, beside, beside);
        }
        float secondsOnWay = secondsAside + secondsMoreToOtherSide * way.ShareOfHalfTurn;
        var turned = TurnedFrom(Turn.Look(Seen() - Eye.Position));
        for (float passed = 0; passed < secondsAside + secondsOfRest; passed += Time.Delta)
        {
            float share = Numbers.Soft(passed / secondsOnWay);
            Eye.Position = way.At(share);
            if (focus.IsAlive) Eye.Rotation = Quaternion.Slerp(turned, Quaternion.Identity, share) * Turn.Look(Seen() - Eye.Position);
            yield return Wait.NextFrame;
        }
        var ahead = (Eye.Forward with { Y = 0 }).Normalised();
        var (place, height) = PlaceOver(dead, ahead);
        turned = TurnedFrom(LookDown(place - Eye.Position, ahead)); // until now it has looked at his head, or between him and the winner
        float over = 0;
        Tweens.Sequence().As(Eye)
            .Append(Eye.MoveTo(place + Vector3.UnitY * height, secondsOver).With(Ease.InOutSine))
            .Append(Eye.MoveTo(place + Vector3.UnitY * (height + rise), secondsUp).With(Ease.InOutSine))
            .OnUpdate(() =>
            {
                over += Time.Delta;
                Eye.Rotation = Quaternion.Slerp(turned, Quaternion.Identity, Numbers.Soft(over / secondsOver)) * LookDown(place - Eye.Position, ahead);
            });
        yield return Wait.Seconds(secondsSeenRising);

        Vector3 Seen() => winner.Alive() is { } other
            ? Vector3.Lerp(focus.Position, other.Position + Vector3.UnitY * deathCamOffsetFromGround, winnersShare) : focus.Position;
    }

    /// <summary>
    /// The place over which the camera rises, and from how high above it all of the body is in the picture: between the bars, or above the results of
    /// a survivor.
    /// </summary>
    /// <param name="ahead">What is up in that picture.</param>
    (Vector3 Middle, float Height) PlaceOver(SceneObject dead, Vector3 ahead)
    {
        const float overPerson = 4.5f, leastAspect = 4 / 3f;

        if (dead.Get<Dino>()?.dinoMeshRenderer.Alive() is not { } skin) return (dead.Position, overPerson);

        var (free, lift) = NetworkRoomInfo.IsSurvivalRoom ? (0.58f, 0.12f) : (0.77f, 0); // shares of the picture's height
        var picture = Turn.Look(ahead);
        var body = Skin.BoundsIn(picture, skin);
        float seenPerHeight = 2 * MathF.Tan(cutsceneCamera.lens.fieldOfView * MathF.PI / 360);
        float height = MathF.Max(overPerson, MathF.Max(body.Size.Z, body.Size.X / leastAspect) / free / seenPerHeight);
        return (Vector3.Transform(body.Centre with { Y = body.Max.Y } - Vector3.UnitZ * (height * seenPerHeight * lift), picture), height);
    }

    /// <summary>How the camera is turned, seen from another view.</summary>
    Quaternion TurnedFrom(Quaternion view)
    {
        var turn = Eye.Rotation * Quaternion.Inverse(view);
        return turn.W < 0 ? -turn : turn;
    }

    /// <summary>A way around something. Straight over it, the view would whip round.</summary>
    readonly struct WayAround
    {
        const float halfTurn = 180;

        readonly Vector3 middle, from, to;
        readonly float degrees, lengthBefore, lengthAfter;

        public WayAround(Vector3 middle, Vector3 from, Vector3 to)
        {
            (this.middle, this.from, this.to) = (middle, from, to);
            Vector3 before = (from - middle).x0z(), after = (to - middle).x0z();
            (lengthBefore, lengthAfter) = (before.Length(), after.Length());
            degrees = Numbers.AngleAbout(after, before, Vector3.UnitY);
        }

        public float ShareOfHalfTurn => MathF.Abs(degrees) / halfTurn;

        /// <summary>True if the ground lifts it far above both ends.</summary>
        public bool IsOverCliff
        {
            get
            {
                const int looks = 8;

                for (int i = 1; i < looks; i++)
                    if (At((float)i / looks).Y > MathF.Max(from.Y, to.Y) + storey) return true;
                return false;
            }
        }

        /// <summary>It passes no nearer to the ground than at both ends.</summary>
        public Vector3 At(float share)
        {
            var side = Vector3.Transform((to - middle).x0z().Normalised(), Turn.Yaw(degrees * (1 - share)));
            var place = middle + side * Numbers.Lerp(lengthBefore, lengthAfter, share);
            place.Y = Numbers.Lerp(from.Y, to.Y, share);
            return Terrain.Active is not { } land ? place
                : place with { Y = MathF.Max(place.Y, land.HeightAt(place) + MathF.Min(from.Y - land.HeightAt(from), to.Y - land.HeightAt(to))) };
        }
    }

    /// <summary>Looks down without a sudden turn of the picture when the view becomes vertical.</summary>
    static Quaternion LookDown(Vector3 way, Vector3 ahead)
    {
        var (sees, level) = (way.Normalised(), Vector3.Dot(way.Normalised(), ahead));
        return Turn.Look(sees, Vector3.UnitY * level - ahead * sees.Y);
    }

    /// <summary>
    /// A place for the camera beside the dead. It is always on the same side, unless a fighter or a wall is in the way; then it is the
    /// side with the most room. In a crowd the camera stands higher, but never up on a cliff.
    /// </summary>
    Vector3 PlaceBeside(SceneObject dead, float distance)
    {
        const float enoughRoom = 3, littleRoom = 1;
        const int sides = 12, storeys = 4;

        var middle = dead.Position + Vector3.UnitY * deathCamOffsetFromGround;
        var (best, most) = (middle, float.NegativeInfinity);
        for (int i = 0; i < sides * storeys && most < enoughRoom; i++)
        {
            var beside = middle + Vector3.Transform(Vector3.UnitZ * distance, Turn.Yaw(usualDegrees + i * 360f / sides));
            var place = OverGround(beside + Vector3.UnitY * (i / sides * storey));
            float room = IsHidden(place, middle) ? 0 : IsRockBeside(place, middle) ? littleRoom : enoughRoom;
            foreach (var other in BattleEntity.All)
                if (other.Object != dead && other.Object.IsActive)
                    room = MathF.Min(room, MathF.Min(RoomBeside(other, place), RoomBeside(other, Vector3.Lerp(place, middle, 0.5f))));
            room -= MathF.Max(0, OverGround(beside).Y - middle.Y - storey);
            if (room > most) (best, most) = (place, room);
        }
        return best;
    }

    /// <summary>The free distance between a place and a body, either beside it or above it.</summary>
    static float RoomBeside(BattleEntity body, Vector3 place)
    {
        float over = body.Dino?.dinoMeshRenderer.Alive() is { } skin ? place.Y - skin.Bounds.Max.Y : float.NegativeInfinity;
        return MathF.Max(over, Footprint.Of(body.Object).DistanceTo(place));
    }

    void FadeToBlack(bool black, string words)
    {
        if (black)
        {
            if (wordsOnBlack.Alive() is { } label) (label.text, label.alpha) = (words, 1);
            blackScreenFader.FadeOut(secondsOfFade);
        }
        MusicController.Instance?.FadeOutMusic(secondsOfFade);
    }

    /// <summary>
    /// Returns the view to the player. That happens while the picture is black. In survival it stays above the dead until his results
    /// close, for he goes on somewhere else. Another defeat may have begun by then, which keeps the view.
    /// </summary>
    IEnumerable<Wait> Return(bool isBlack)
    {
        const float secondsToReturn = 2, secondsToBlack = 0.05f, secondsOfWay = 1, secondsToSee = 0.8f;

        if (isBlack) cutsceneCamera.Enabled = false;
        yield return Wait.Seconds(secondsToReturn);
        if (!isBlack)
        {
            yield return Wait.Until(static () => GameManager.Instance is not { survivalUI.Showing: true });
            wordsOnBlack.Alive()?.text = "";
            blackScreenFader.FadeOut(0);
            yield return Wait.Seconds(secondsToBlack);
            if (!CutscenePlaying) cutsceneCamera.Enabled = false;
            yield return Wait.Seconds(secondsOfWay);
        }
        wordsOnBlack.Alive()?.FadeTo(0, secondsOfLastWords); // somebody may speak as soon as the world shows through
        blackScreenFader.FadeIn(isBlack ? secondsOfFade : secondsToSee);
        if (CutscenePlaying) yield break;

        Tweens.Kill(Eye);
        GiveBack();
        TeamPvPManager.Instance?.ShowScoreboardBetweenMatches();
    }
}
