namespace PexloGames;

public partial class CurrencyShop
{
    /// <summary>Sorts by price. A page that is built already does not change.</summary>
    [ByName] public void SortAscending() => setUp = [.. setUp.OrderBy(currency => currency.exchangeData.numGivenSupply)];
}
