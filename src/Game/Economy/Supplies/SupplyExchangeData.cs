namespace PexloGames;

/// <summary>So much of one supply for so much of another.</summary>
public sealed class SupplyExchangeData : DataAsset
{
    public Supply givenSupply = null!;
    public int numGivenSupply;
    public Supply receivedSupply = null!;
    public int numReceivedSupply;

    public SupplyExchangeData() { }

    public SupplyExchangeData(Supply givenSupply, int numGivenSupply, Supply receivedSupply, int numReceivedSupply) =>
        (this.givenSupply, this.numGivenSupply, this.receivedSupply, this.numReceivedSupply) = (givenSupply, numGivenSupply, receivedSupply, numReceivedSupply);
}
