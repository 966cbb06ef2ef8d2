using VeskNetwork.Api.Instance;

/// <summary>Tells, one dialog after another, what came with presents: bonuses, new friends, convergence, overflow and extras.</summary>
public sealed class UIPresentEventFlow : Component
{
    /// <summary>One of its dialogs is open.</summary>
    private bool flag;

    private ResponsePboxReceive? res;
    private List<Packdata.Present>? omake;

    /// <param name="extras">The extra presents of a draw.</param>
    public void Setup(ResponsePboxReceive? received, List<Packdata.Present>? extras = null) => (res, omake) = (received, extras);

    /// <param name="onEnd">Runs after the last dialog, also if there is nothing to tell.</param>
    public void StartEvent(Action? onEnd = null) => StartTask(Tell(onEnd));

    public bool CbFuncBtDialog()
    {
        flag = false;
        return DialogManager.Instance.CbEventClose();
    }

    private static string Converted(Packdata.Overflow overflow) => overflow is { overflow_credit: < 1, overflow_material: { } material }
        ? $"{material.Name}{material.db_present.amount}枚"
        : $"{overflow.overflow_credit}CC";

    private IEnumerable<(string Title, IEnumerable<string> Lines)> News() => res == null ? [] :
    [
        ("ボーナス", res.success.Where(present => present.bonus >= 1).Select(present => $"[ {present.Name} ] + {present.bonus}")),
        ("キャラクター解放", res.new_character.Select(character => character.name)),
        ("バッジ収束", res.convergence.Select(rise => $"{rise.badge.master_badge.name}     {rise.from}→{rise.to}")),
        ("オーバーフローボーナス", res.overflow.Select(overflow => $"{overflow.item.Name}　が　{Converted(overflow)}　に変換されました。")),
        ("ガチャ　おまけボーナス", (omake ?? []).Select(present => $"{present.Name}を受け取りました。")),
    ];

    private IEnumerator Tell(Action? onEnd)
    {
        foreach (var (title, lines) in News())
        {
            var text = string.Concat(lines.Select(line => line + "\n"));
            if (text == "") continue;
            Log.Info($"{title}: {text}");
            flag = true;
            DialogManager.Instance.OpenDialogAgreement(title, text, CbFuncBtDialog);
            while (flag) yield return null;
        }

        onEnd?.Invoke();
    }
}
