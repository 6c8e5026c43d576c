namespace PexloGames;

public interface IHasGender
{
    Genders Gender { get; }
}

public interface IHasUniqueID
{
    /// <summary>Under this name it is remembered that the player has bought it.</summary>
    string ID { get; }
}
