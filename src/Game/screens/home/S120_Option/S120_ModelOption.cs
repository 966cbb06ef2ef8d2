using Localdata;
using VeskNetwork.Api.Instance;

/// <summary>The characters whose voices can be switched, and the live set whose options are edited.</summary>
public sealed record S120_ModelOption(ResponseMemberList response, LocalDataSet localData)
{
    public static S120_ModelOption CreateFromResponse(ResponseMemberList reply) => new(reply, LocalDataUtilty.LoadDataSet(0));
}
