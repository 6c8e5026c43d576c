namespace PexloGames;

/// <summary>To whom a dinosaur belongs: nobody, this player, another one, or the person of the story who rides it.</summary>
public enum Whose { Wild, Mine, Theirs, Story }
