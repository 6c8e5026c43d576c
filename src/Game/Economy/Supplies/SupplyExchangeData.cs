namespace PexloGames;

/// <summary>The rate of an exchange: an amount of one supply for an amount of another.</summary>
public sealed class SupplyExchangeData : DataAsset
{
    public Supply givenSupply = null!;
    public int numGivenSupply;
    public Supply receivedSupply = null!;
    public int numReceivedSupply;

    public SupplyExchangeData() { }

    public SupplyExchangeData(Supply givenSupply, int numGivenSupply, Supply receivedSupply, int numReceivedSupply)
    {
        this.givenSupply = givenSupply;
        this.numGivenSupply = numGivenSupply;
        this.receivedSupply = receivedSupply;
        this.numReceivedSupply = numReceivedSupply;
    }
}
