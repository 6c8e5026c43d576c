namespace PexloGames;

/// <summary>
/// Hides a dinosaur while it stands where a film looks from. It is hidden anew in each frame, because the player's own view may still be
/// about to bring it back after a talk.
/// </summary>
sealed class OutOfPicture
{
    Dino? hidden { get => field.Alive(); set; }

    /// <param name="room">How far from the camera its body has to stay to be seen.</param>
    public void Keep(Dino? dino, Vector3 eye, float room)
    {
        if (dino.Alive() is { } inWay && Footprint.Of(inWay.Object).DistanceTo(eye) < room)
        {
            if (inWay != hidden) End();
            hidden = inWay;
            Dither.Set(inWay.Object, 1);
        }
        else End();
    }

    public void End()
    {
        if (hidden is { } dino) Dither.End(dino.Object);
        hidden = null;
    }
}
