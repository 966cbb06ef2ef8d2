using VeskNetwork.Api;
using VeskNetwork.Manager;

/// <summary>What the wire records can only tell inside the game, where there is a session, a log and colours.</summary>
public static class RecordExtensions
{
    extension(RequestBase request)
    {
        public string ToJson() => Json.Write(request);
    }

    extension(ResponseBase response)
    {
        /// <summary>Logs every field, in development only.</summary>
        public void Dump() => BodyLog.Write($"{response.GetType().Name}=", Json.Write(response));
    }

    extension(Packdata.Player player)
    {
        public int GetCurrentAp() => player.GetCurrentAp(ApiCaller.Instance.GetCurrentServerUT());

        /// <summary>For displays: after the clock was set back, AP lies below zero until the next answer from the server.</summary>
        public int ShownAp => Math.Max(0, player.GetCurrentAp());

        public TimeSpan GetTimespanUntilMaxAp() => player.GetTimespanUntilMaxAp(ApiCaller.Instance.GetCurrentServerUT());
    }

    extension(Database.Costume costume)
    {
        /// <summary>Red, green, blue and alpha, from the top byte down.</summary>
        public static Color GetRgbColor(int packed) =>
            new Color32((byte)(packed >> 24), (byte)(packed >> 16), (byte)(packed >> 8), (byte)packed);

        /// <summary>The asset path of the pattern on part 0 to 5, if it has one.</summary>
        public string? GetPartsTexture(int part) =>
            costume.PatternOf(part) is >= 1 and var pattern ? VeskDefine.CreatePatternAssetPath(pattern) : null;

        public Color GetPartsColor(int part) => Database.Costume.GetRgbColor(costume.PackedColorOf(part));
    }
}
