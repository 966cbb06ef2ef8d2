using VeskNetwork.Manager;

/// <summary>Tells the player at the title what the start has found wrong with the saved data.</summary>
public static class DamageNotice
{
    /// <param name="next">Follows the last notice; at once if there is none.</param>
    public static void Show(Action next)
    {
        var restored = Host.Current.Files.Restored;
        if (restored is [])
        {
            WarnOfLostKey(next);
            return;
        }

        var text = "セーブデータが壊れていたため、\n最後に正しく保存された状態に戻しました。\n"
            + $"直前のプレイ内容が失われている場合があります。\n（{string.Join("、", restored)}）";
        restored.Clear();
        Tell("データの復元", text, () => WarnOfLostKey(next));
    }

    private static void WarnOfLostKey(Action next)
    {
        if (!VeskGame.Options.ServerHoldsAccount || ApiCaller.Instance.IsPlayerPrefHasKeyUUID())
        {
            next();
            return;
        }

        var text = $"これまでのアカウントのID（{Preferences.FileName}）が見つかりません。\n"
            + "バックアップがあれば、ゲームを終了して元に戻してください。\nこのまま進むと、はじめからのプレイになります。";
        Tell("アカウントの確認", text, next);
    }

    private static void Tell(string title, string text, Action next) => DialogManager.Instance.OpenText(title, text, () =>
    {
        next();
        return true;
    });
}
