/// <summary>The game server's error codes: what each tells the player, and whether the title comes next.</summary>
public static class VeskErrorCode
{
    // Home's two refusals that are no errors to the player, and so have no text.
    public const string QuestIsRunning = "10010";
    public const string FirstDrawIsDue = "4006";

    /// <summary>In the order of <see cref="ErrorType"/>.</summary>
    public static readonly IReadOnlyList<TErrorInfo> TABLE =
    [
        ToTitle(ErrorType.SYS_SESSION_ERROR, "1001", "セッションエラーが発生しました。"),
        ToTitle(ErrorType.SYS_NO_UUID, "1002", "UUIDが存在しません。"),
        Stay(ErrorType.SYS_NG_WORD, "1003", "NGワードが含まれています。"),
        ToTitle(ErrorType.SYS_DRAVIK_ERROR, "1004", "DRAVIKでエラーが発生しました。"),
        ToTitle(ErrorType.SYS_INVALID_APPVER, "1006", "最新のアプリバージョンが存在します"),
        Stay(ErrorType.SYS_MAINTENANCE, "1007", "メンテナンス中"),
        ToTitle(ErrorType.USER_NO_ACCOUNT, "2001", "アカウント情報が見つかりませんでした。"),
        ToTitle(ErrorType.DB_UNKNOWN, "3001", "データベースが見つかりませんでした。"),
        ToTitle(ErrorType.PLAYER_NO_DATA, "4001", "プレイヤー情報が見つかりませんでした。"),
        ToTitle(ErrorType.PLAYER_EXIST, "4002", "プレイヤーを作成しようとしたがすでに存在している。"),
        ToTitle(ErrorType.PBOX_INVALID_TYPE, "5001", "プレゼント情報が不正です。"),
        Stay(ErrorType.PBOX_COULDNT_RECEIVE_ALL, "5002", "プレゼントの受取に失敗しました。"),
        ToTitle(ErrorType.TRADE_NOT_ON_DISPLAY, "6001", "期限切れのトレードです。"),
        Stay(ErrorType.TRADE_LACK_OF_MATERIAL, "6002", "トレードの交換用の素材が足りません。"),
        ToTitle(ErrorType.TRADE_OVER_ENABLE_COUNT, "6003", "トレードの既定回数を超えた"),
        ToTitle(ErrorType.BADGE_INVALID_ID, "7001", "バッジ情報が不正です。"),
        Stay(ErrorType.BADGE_CREDIT_SHORTAGE, "7002", "強化するためのクレジットが足りません。"),
        Stay(ErrorType.BADGE_LOCKED, "7003", "保護されたバッジが含まれています。"),
        Stay(ErrorType.BADGE_OVER_MAX_LEVEL, "7004", "バッジは最大レベルに達しています。"),
        ToTitle(ErrorType.CRAFT_INVALID_COSTUME_BASE, "8001", "CostumeBaseではないものを指定した。"),
        ToTitle(ErrorType.CRAFT_INVALID_DYEPOSITION, "8002", "染色不可能な場所を染色しようとした。"),
        ToTitle(ErrorType.CRAFT_INVALID_DYE_MATERIAL, "8003", "染料の指定が不正"),
        ToTitle(ErrorType.CRAFT_WEIGHT_NOT_ENOUGH, "8004", "コスチュームの所持限界を超えた"),
        ToTitle(ErrorType.CRAFT_MATERIALS_NOT_ENOUGH, "8005", "所持数が不足"),
        Stay(ErrorType.GACHA_JEWEL_NOT_ENOUGH, "9001", $"{GameSettings.PaidCurrencyName}が足りません。"),
        ToTitle(ErrorType.GACHA_FOLLOWPOINT_NOT_ENOUGH, "9002", "フォローポイントが足りません。"),
        ToTitle(ErrorType.QUEST_NO_CACHE, "10001", "クエストのキャッシュデータが見つかりませんでした。"),
        ToTitle(ErrorType.QUEST_ENEMY_HP_0, "10002", "敵のHPが０です。"),
        ToTitle(ErrorType.QUEST_AP_NOT_ENOUGH, "10003", "APが足りません。"),
        ToTitle(ErrorType.QUEST_INVALID_TUTORIAL, "10004", "チュートリアルが不正です。"),
        ToTitle(ErrorType.QUEST_RJ_NOT_ENOUGH, "10005", "RJが足りなくてコンティニューできない"),
        ToTitle(ErrorType.BIRTH_UPDATE_INVALID_TYPE, "11001", "誕生日が未来に設定されています。"),
        ToTitle(ErrorType.PAYMENT_USED_ITEM_REQUEST, "12001", "そのアイテムは受け取り済みです。"),
        Stay(ErrorType.PAYMENT_POSSIBLE_LIMIT, "12002", "年齢による課金制限額を超えています。"),
        ToTitle(ErrorType.PAYMENT_NO_TRANSACTION_CACHE, "12003", ""),
        ToTitle(ErrorType.COSTUME_INVALID_KIT, "13001", ""),
        ToTitle(ErrorType.COSTUME_KIT_NOT_ENOUGH, "13002", ""),
        ToTitle(ErrorType.COSTUME_INVALID_ID, "13003", ""),
        ToTitle(ErrorType.COSTUME_INVALID_PALLET, "13004", ""),
        ToTitle(ErrorType.COSTUME_INVALID_COLOR_POSITION, "13005", ""),
        ToTitle(ErrorType.COSTUME_WEIGHT_NOT_ENOUGH, "13006", ""),
        Stay(ErrorType.APRECOVER_NO_RJ, "16001", $"{GameSettings.PaidCurrencyName}で回復しようとしましたが足りませんでした。"),
        Stay(ErrorType.APRECOVER_NO_ITEM, "16002", "アイテムで回復しようとしたが、アイテムが足りません"),
        Stay(ErrorType.APRECOVER_AP_MAX, "16003", "回復しようとしたがすでにAPが最大です。"),
        Stay(ErrorType.FOLLOW_OVER_MAX, "15001", "フォロー人数が最大になっています。"),
        Stay(ErrorType.FOLLOW_INVALID_PLAYER, "15002", "フォロー対象が見つかりません"),
        Stay(ErrorType.FOLLOW_ALREADY_DONE, "15003", "フォローしようとしましたがすでにフォローしています"),
        Stay(ErrorType.FOLLOW_MYSELF, "15004", "自身のIDをフォローしようとしました"),
        ToTitle(ErrorType.GACHA_PICKUP_TERM_FAIL, "9004", "期限が切れたガチャです。"),
        ToTitle(ErrorType.QUEST_OLD, "10011", "期限が切れたクエストです。"),
    ];

    public enum ErrorType
    {
        SYS_SESSION_ERROR,
        SYS_NO_UUID,
        SYS_NG_WORD,
        SYS_DRAVIK_ERROR,
        SYS_INVALID_APPVER,
        SYS_MAINTENANCE,
        USER_NO_ACCOUNT,
        DB_UNKNOWN,
        PLAYER_NO_DATA,
        PLAYER_EXIST,
        PBOX_INVALID_TYPE,
        PBOX_COULDNT_RECEIVE_ALL,
        TRADE_NOT_ON_DISPLAY,
        TRADE_LACK_OF_MATERIAL,
        TRADE_OVER_ENABLE_COUNT,
        BADGE_INVALID_ID,
        BADGE_CREDIT_SHORTAGE,
        BADGE_LOCKED,
        BADGE_OVER_MAX_LEVEL,
        CRAFT_INVALID_COSTUME_BASE,
        CRAFT_INVALID_DYEPOSITION,
        CRAFT_INVALID_DYE_MATERIAL,
        CRAFT_WEIGHT_NOT_ENOUGH,
        CRAFT_MATERIALS_NOT_ENOUGH,
        GACHA_JEWEL_NOT_ENOUGH,
        GACHA_FOLLOWPOINT_NOT_ENOUGH,
        QUEST_NO_CACHE,
        QUEST_ENEMY_HP_0,
        QUEST_AP_NOT_ENOUGH,
        QUEST_INVALID_TUTORIAL,
        QUEST_RJ_NOT_ENOUGH,
        BIRTH_UPDATE_INVALID_TYPE,
        PAYMENT_USED_ITEM_REQUEST,
        PAYMENT_POSSIBLE_LIMIT,
        PAYMENT_NO_TRANSACTION_CACHE,
        COSTUME_INVALID_KIT,
        COSTUME_KIT_NOT_ENOUGH,
        COSTUME_INVALID_ID,
        COSTUME_INVALID_PALLET,
        COSTUME_INVALID_COLOR_POSITION,
        COSTUME_WEIGHT_NOT_ENOUGH,
        APRECOVER_NO_RJ,
        APRECOVER_NO_ITEM,
        APRECOVER_AP_MAX,
        FOLLOW_OVER_MAX,
        FOLLOW_INVALID_PLAYER,
        FOLLOW_ALREADY_DONE,
        FOLLOW_MYSELF,
        GACHA_PICKUP_TERM_FAIL,
        QUEST_OLD,
    }

    public static string CodeOf(ErrorType type) => TABLE[(int)type]._m_code;

    /// <summary>A code that the table does not know gives a row that names it and leads to the title.</summary>
    public static TErrorInfo SearchCode(string? errorCode)
    {
        foreach (var row in TABLE)
        {
            if (row._m_code == errorCode) return row;
        }

        return new TErrorInfo("UNDEFINED", errorCode ?? "", $"未定義のエラーコードが発生しました。\nERROR CODE[{errorCode}]", _m_title: true);
    }

    private static TErrorInfo ToTitle(ErrorType type, string code, string text) => new(type.ToString(), code, text, _m_title: true);

    private static TErrorInfo Stay(ErrorType type, string code, string text) => new(type.ToString(), code, text, _m_title: false);

    /// <summary>One row of the table.</summary>
    public readonly record struct TErrorInfo(string _m_name, string _m_code, string _m_text, bool _m_title);
}
