namespace PexloGames;

/// <summary>Moves the camera to the side while the player fights, tames or heals an animal, which he would hide from straight behind.</summary>
sealed class OverShoulder
{
    const float farthest = 32, degreesAside = 22, secondsKept = 2, seconds = 0.7f;

    float sinceSeen = secondsKept, share, aimedShare;
    bool wasRiding;

    /// <summary>Returns how far the camera has moved out in this frame, from 0 to 1.</summary>
    /// <param name="showsFight">The fight is seen from the side anyway.</param>
    public float Follow(Rider rider, SceneObject eye, bool isTaming, bool showsFight)
    {
        if (wasRiding && rider.MountedDino is null) sinceSeen = secondsKept; // his mount may stand on that side now
        wasRiding = rider.MountedDino is not null;
        bool fights = rider.CurrentBattleEntity.Alive()?.InCombat == true && HasAnimalAhead(rider, eye.Forward with { Y = 0 });
        sinceSeen = isTaming || Nurses(rider) || fights ? 0 : sinceSeen + Time.Delta;

        // Smoothed twice, so that the movement also starts slowly.
        float step = MathF.Min(1, 2 * Time.Delta / seconds);
        aimedShare = float.Lerp(aimedShare, sinceSeen < secondsKept && !showsFight ? 1 : 0, step);
        return share = float.Lerp(share, aimedShare, step);
    }

    static bool Nurses(Rider rider) => rider is { MountedDino: not null, riderTargettingController.currentTargettable: InjuredDino };

    static bool HasAnimalAhead(Rider rider, Vector3 looks)
    {
        if (rider.joyPawn.isFlying) return false;

        for (int i = 0; i < BattleEntity.All.Count; i++)
        {
            var animal = BattleEntity.All[i];
            if (!animal.Object.IsActive || animal.IsDead || animal.Owner == rider) continue;

            var way = (animal.Object.Position - rider.Object.Position) with { Y = 0 };
            if (way.Length() < farthest && Numbers.Angle(looks, way) < degreesAside) return true;
        }
        return false;
    }
}
