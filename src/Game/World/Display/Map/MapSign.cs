using System.Collections.Immutable;

namespace PexloGames;

/// <summary>A pin on the map, with its name on the side where there is room.</summary>
public sealed class MapSign : Component
{
    const float border = 7, gap = 1;

    static readonly ImmutableArray<Vector2> sides =
        [new(0, -1), new(0, 1), new(1, 0), new(-1, 0), new(0.6f, -1), new(-0.6f, -1), new(0.6f, 1), new(-0.6f, 1)];

    public Widget pin = null!, tag = null!;
    public Sprite icon = null!;
    public Label nameLabel = null!;

    /// <summary>Where pins or names would overlap, the one with the lower number stays.</summary>
    public int rank;

    int side;

    /// <summary>How far away the player is on the map.</summary>
    internal float distance;

    public void Show(string sprite, string name, Vector3 place)
    {
        icon.sprite = sprite;
        DynamicLocalizedUILabel.On(nameLabel).SetTextFromTerm(name);
        Object.LocalPosition = place;
    }

    /// <summary>Shows the pin if its middle is free.</summary>
    public void TakePlace(List<Rect> taken, Rect sheet)
    {
        var room = FreePlace.Around(Object.LocalPosition, pin.Size);
        pin.Object.ActiveSelf = FreePlace.IsFree(FreePlace.Around(Object.LocalPosition, pin.Size / 2), taken, sheet);
        if (pin.Object.ActiveSelf) taken.Add(room);
    }

    /// <summary>Shows the name beside the pin, if possible on the same side as before.</summary>
    public void PutName(List<Rect> taken, Rect sheet)
    {
        tag.width = nameLabel.WrittenSize.X + 2 * border;
        for (int i = 0; pin.Object.ActiveSelf && i < sides.Length; i++)
        {
            int tried = (side + i) % sides.Length;
            var way = sides[tried] * ((pin.Size + tag.Size) / 2 + new Vector2(gap));
            var room = FreePlace.Around(Object.LocalPosition + new Vector3(way, 0), tag.Size);
            if (!FreePlace.IsFree(room, taken, sheet)) continue;

            side = tried;
            tag.Object.ActiveSelf = true;
            tag.PutAt(way);
            taken.Add(room);
            return;
        }
        tag.Object.ActiveSelf = false;
    }
}
