/*
 * Builds one panel for each entry of setUp, in the order that SortDescending gave the list when
 * the page was created. Each panel receives the shared exchange handler, through which it sells by
 * itself.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>The shop page that sells silver and food for gems.</summary>
public sealed partial class CurrencyShop : Store
{
    const string usualTemplate = "Default";

    public SupplyExchangeHandler supplyExchangeHandler = null!;
    public List<Currency> setUp = [];

    public override void Build()
    {
        TellBuild();
        if (!Check()) return;

        foreach (var (i, currency) in setUp.Index())
        {
            // An unknown template key falls back to "Default", which must therefore exist.
            var template = templates.GetValueOrDefault(currency.template) ?? templates[usualTemplate];
            var panel = Interface.AddChild(Shelf, template).Get<CurrencyObject>()!;
            panel.Setup(currency, supplyExchangeHandler);
            // Needs the label that Setup has written. The index keeps names distinct when two
            // labels are equal.
            panel.Object.Name = string.Create(CultureInfo.InvariantCulture, $"{panel.itemName.UiLabel.text}_{i}");
        }
        sorter.Sort();
    }

    public override void Hide()
    {
        buttonParticle.Alive()?.ActiveSelf = false;
        parent?.ActiveSelf = false;
        TellHide();
    }

    [ByName] public void SortDescending() => setUp = [.. setUp.OrderByDescending(currency => currency.exchangeData.numGivenSupply)];

    protected override void OnCreated()
    {
        Debug.Log("Sort called");
        SortDescending();
    }
}
