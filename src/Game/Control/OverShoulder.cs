namespace PexloGames;

/// <summary>Moves the camera to the side while the player fights, tames or heals an animal, which he would hide from straight behind.</summary>
sealed class OverShoulder
{
    const float farthest = 32, farthestTarget = 14, degreesAside = 22, secondsKept = 2, seconds = 0.7f;

    float sinceSeen = secondsKept, share, aimedShare;
    bool wasRiding;

    /// <summary>Returns how far the camera has moved out in this frame, from 0 to 1.</summary>
    /// <param name="showsFight">The fight is seen from the side anyway.</param>
    public float Follow(Rider rider, SceneObject eye, bool isTaming, bool showsFight)
    {
        if (wasRiding && rider.MountedDino is null) sinceSeen = secondsKept; // his mount may stand on that side now
        wasRiding = rider.MountedDino is not null;
        bool isNeeded = isTaming || PatientOf(rider) is not null || HasAnimalAhead(rider, eye.Forward with { Y = 0 });
        sinceSeen = isNeeded ? 0 : sinceSeen + Time.Delta;

        // Smoothed twice, so that the movement also starts slowly.
        float step = MathF.Min(1, 2 * Time.Delta / seconds);
        aimedShare = float.Lerp(aimedShare, sinceSeen < secondsKept && !showsFight ? 1 : 0, step);
        return share = float.Lerp(share, aimedShare, step);
    }

    /// <summary>The hurt animal that he can help from the saddle.</summary>
    public static SceneObject? PatientOf(Rider rider) =>
        rider is { MountedDino: not null, riderTargettingController.currentTargettable: InjuredDino hurt } ? hurt.Object.Alive() : null;

    /// <summary>In a fight any animal counts. Before it only one does that he could strike, and that his mount would hide.</summary>
    static bool HasAnimalAhead(Rider rider, Vector3 looks)
    {
        if (rider.joyPawn.isFlying) return false;

        bool fights = rider.IsFighting;
        for (int i = 0; i < BattleEntity.All.Count; i++)
        {
            var animal = BattleEntity.All[i];
            if (!animal.Object.IsActive || animal.IsDead || animal.Owner == rider || !fights && !IsHiddenTarget(animal)) continue;

            var way = (animal.Object.Position - rider.Object.Position) with { Y = 0 };
            if (way.Length() < (fights ? farthest : farthestTarget) && Numbers.Angle(looks, way) < degreesAside) return true;
        }
        return false;

        bool IsHiddenTarget(BattleEntity animal) =>
            rider.riderTargettingController.currentTargettable is TargettableDino target && target.Object == animal.Object
            && rider.MountedDino?.dinoMeshRenderer is { } own && animal.Dino?.dinoMeshRenderer is { } skin && skin.Bounds.Max.Y < own.Bounds.Max.Y;
    }
}
