/// <summary>A lottery in which each lot comes as often as its weight says.</summary>
public sealed class WeightLotter<T>
{
    private readonly List<(T Content, int Weight)> lots = [];

    public void AddLot(T content, int weight) => lots.Add((content, weight));

    public int GetTotalWeight() => lots.Sum(lot => lot.Weight);

    /// <param name="seed">Unless it is 0, it seeds the whole game's random numbers.</param>
    public T DrawLot(int seed = 0)
    {
        var total = GetTotalWeight();
        if (total < 1) throw new InvalidOperationException("No LotItem Registered!!");
        if (seed != 0) Chance.Seed(seed);
        var left = Chance.UpTo(1, total);
        return lots.First(lot => (left -= lot.Weight) <= 0).Content;
    }
}
