using VeskNetwork.Api.Instance;

/// <summary>The present box: what waits in it, and what was taken out.</summary>
public sealed class S104_1_ModelPresentboxHome
{
    public const int pboxLimit = 100;

    public List<Packdata.Present> presents { get; private set; } = [];

    public List<Packdata.Present> receivablePresents { get; private set; } = [];

    public List<Packdata.Present> history { get; private set; } = [];

    public static S104_1_ModelPresentboxHome CreateFromResponse(ResponsePboxList reply)
    {
        var model = new S104_1_ModelPresentboxHome();
        model.SetPresents(reply.presents);
        return model;
    }

    /// <summary>Both lists together hold one more than the limit; the history gets the room that is left.</summary>
    public void SetPresents(List<Packdata.Present> box)
    {
        const int Room = pboxLimit + 1;

        presents = box;
        receivablePresents = [.. box.Where(present => present.received_at_ut <= 0).Take(Room)];
        history = [.. box.Where(present => present.received_at_ut > 0).Take(Room - receivablePresents.Count)];
    }
}
