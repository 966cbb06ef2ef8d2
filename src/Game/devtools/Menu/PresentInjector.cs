/// <summary>A screen whose buttons put items into the present box: fixed ones, and the one whose code is typed.</summary>
public abstract class PresentInjector(params string[] codes) : ToolScreen
{
    public GuiArea area = null!;
    public string inputCode = "cur_crystal_1";

    public void onBtReturn() => Pop();

    protected override void AlwaysUpdate()
    {
        foreach (var code in codes) OfferPresent(code);
        inputCode = area.TextArea(inputCode);
        OfferPresent(inputCode);
    }

    private void OfferPresent(string code)
    {
        if (!area.Button("PBox:" + code)) return;
        var api = Calls.DebugAPI_InsertPreset;
        api.injectionJson = Json.Write(new Dictionary<string, string> { ["code"] = code });
        Log.Info(api.injectionJson);
        Send(api, reply =>
        {
            DialogManager.Instance.OpenText("OK", "Pbox Insert:" + TextMarkup.Escape(code), null);
            reply.Dump();
        });
    }
}

/// <summary>The injector that can also forget the preferences, and the account's key with them.</summary>
public sealed class DebugAddBadge() : PresentInjector("cur_crystal_1")
{
    protected override void AlwaysUpdate()
    {
        if (area.Button("Clear Player Prefs")) AskToClearPreferences();
        base.AlwaysUpdate();
    }
}

/// <summary>The injector for the currencies.</summary>
public sealed class DebugPresentsBOX()
    : PresentInjector("cur_crystal_1", "cur_crystal_100", "cur_crystal_50000", "cur_fp_1000", "cur_money_50000");
