namespace PexloGames;

partial class Greyness
{
    public void End()
    {
        sprite.Drawing -= Draw;
        BeColoured();
    }
}
