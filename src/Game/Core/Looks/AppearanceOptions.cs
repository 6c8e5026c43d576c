namespace PexloGames;

public interface IHasGender
{
    Genders Gender { get; }
}

public interface IHasUniqueID
{
    /// <summary>The save key of the purchase.</summary>
    string ID { get; }
}
