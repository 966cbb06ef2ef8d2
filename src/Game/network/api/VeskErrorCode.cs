using VeskNetwork.Api;

/// <summary>The game server's error codes: what each tells the player, and whether the title comes next.</summary>
public static class VeskErrorCode
{
    /// <summary>In the order of <see cref="ErrorType"/>.</summary>
    public static readonly IReadOnlyList<TErrorInfo> TABLE =
    [
        ToTitle(ErrorType.SYS_SESSION_ERROR, Error.Session, "セッションエラーが発生しました。"),
        ToTitle(ErrorType.SYS_NO_UUID, Error.NoUuid, "UUIDが存在しません。"),
        Stay(ErrorType.SYS_NG_WORD, Error.ForbiddenName, "NGワードが含まれています。"),
        ToTitle(ErrorType.SYS_DRAVIK_ERROR, Error.Platform, "DRAVIKでエラーが発生しました。"),
        ToTitle(ErrorType.SYS_INVALID_APPVER, Error.OldVersion, "最新のアプリバージョンが存在します"),
        Stay(ErrorType.SYS_MAINTENANCE, Error.Maintenance, "メンテナンス中"),
        ToTitle(ErrorType.USER_NO_ACCOUNT, Error.NoAccount, "アカウント情報が見つかりませんでした。"),
        ToTitle(ErrorType.DB_UNKNOWN, Error.NoDatabase, "データベースが見つかりませんでした。"),
        ToTitle(ErrorType.PLAYER_NO_DATA, Error.NoPlayer, "プレイヤー情報が見つかりませんでした。"),
        ToTitle(ErrorType.PLAYER_EXIST, Error.PlayerExists, "プレイヤーを作成しようとしたがすでに存在している。"),
        ToTitle(ErrorType.PBOX_INVALID_TYPE, Error.UnknownPresent, "プレゼント情報が不正です。"),
        Stay(ErrorType.PBOX_COULDNT_RECEIVE_ALL, Error.PresentsRefused, "プレゼントの受取に失敗しました。"),
        ToTitle(ErrorType.TRADE_NOT_ON_DISPLAY, Error.TradeClosed, "期限切れのトレードです。"),
        Stay(ErrorType.TRADE_LACK_OF_MATERIAL, Error.TradeUnaffordable, "トレードの交換用の素材が足りません。"),
        ToTitle(ErrorType.TRADE_OVER_ENABLE_COUNT, Error.TradeSoldOut, "トレードの既定回数を超えた"),
        ToTitle(ErrorType.BADGE_INVALID_ID, Error.UnknownBadge, "バッジ情報が不正です。"),
        Stay(ErrorType.BADGE_CREDIT_SHORTAGE, Error.TooFewCoins, "強化するためのクレジットが足りません。"),
        Stay(ErrorType.BADGE_LOCKED, Error.BadgeLocked, "保護されたバッジが含まれています。"),
        Stay(ErrorType.BADGE_OVER_MAX_LEVEL, Error.BadgeAtTop, "バッジは最大レベルに達しています。"),
        ToTitle(ErrorType.CRAFT_INVALID_COSTUME_BASE, Error.WrongCostume, "CostumeBaseではないものを指定した。"),
        ToTitle(ErrorType.CRAFT_INVALID_DYEPOSITION, Error.WrongDyePart, "染色不可能な場所を染色しようとした。"),
        ToTitle(ErrorType.CRAFT_INVALID_DYE_MATERIAL, Error.WrongDye, "染料の指定が不正"),
        ToTitle(ErrorType.CRAFT_WEIGHT_NOT_ENOUGH, Error.WardrobeFull, "コスチュームの所持限界を超えた"),
        ToTitle(ErrorType.CRAFT_MATERIALS_NOT_ENOUGH, Error.TooFewMaterials, "所持数が不足"),
        Stay(ErrorType.GACHA_JEWEL_NOT_ENOUGH, Error.TooFewJewels, $"{GameSettings.PaidCurrencyName}が足りません。"),
        ToTitle(ErrorType.GACHA_FOLLOWPOINT_NOT_ENOUGH, Error.TooFewFollowPoints, "フォローポイントが足りません。"),
        ToTitle(ErrorType.QUEST_NO_CACHE, Error.NoQuest, "クエストのキャッシュデータが見つかりませんでした。"),
        ToTitle(ErrorType.QUEST_ENEMY_HP_0, Error.EnemyDown, "敵のHPが０です。"),
        ToTitle(ErrorType.QUEST_AP_NOT_ENOUGH, Error.TooLittleAp, "APが足りません。"),
        ToTitle(ErrorType.QUEST_INVALID_TUTORIAL, Error.WrongTutorial, "チュートリアルが不正です。"),
        ToTitle(ErrorType.QUEST_RJ_NOT_ENOUGH, Error.TooFewJewelsToContinue, "RJが足りなくてコンティニューできない"),
        ToTitle(ErrorType.BIRTH_UPDATE_INVALID_TYPE, Error.BirthInFuture, "誕生日が未来に設定されています。"),
        ToTitle(ErrorType.PAYMENT_USED_ITEM_REQUEST, Error.ReceiptUsed, "そのアイテムは受け取り済みです。"),
        Stay(ErrorType.PAYMENT_POSSIBLE_LIMIT, Error.SpendingLimit, "年齢による課金制限額を超えています。"),
        ToTitle(ErrorType.PAYMENT_NO_TRANSACTION_CACHE, Error.UnknownPayment, ""),
        ToTitle(ErrorType.COSTUME_INVALID_KIT, Error.WrongKit, ""),
        ToTitle(ErrorType.COSTUME_KIT_NOT_ENOUGH, Error.TooFewKits, ""),
        ToTitle(ErrorType.COSTUME_INVALID_ID, Error.CostumeKept, ""),
        ToTitle(ErrorType.COSTUME_INVALID_PALLET, Error.WrongPalette, ""),
        ToTitle(ErrorType.COSTUME_INVALID_COLOR_POSITION, Error.WrongColorPart, ""),
        ToTitle(ErrorType.COSTUME_WEIGHT_NOT_ENOUGH, Error.CostumesFull, ""),
        Stay(ErrorType.APRECOVER_NO_RJ, Error.TooFewJewelsForAp, $"{GameSettings.PaidCurrencyName}で回復しようとしましたが足りませんでした。"),
        Stay(ErrorType.APRECOVER_NO_ITEM, Error.NoPotion, "アイテムで回復しようとしたが、アイテムが足りません"),
        Stay(ErrorType.APRECOVER_AP_MAX, Error.ApAtLimit, "回復しようとしたがすでにAPが最大です。"),
        Stay(ErrorType.FOLLOW_OVER_MAX, Error.FollowsFull, "フォロー人数が最大になっています。"),
        Stay(ErrorType.FOLLOW_INVALID_PLAYER, Error.UnknownFollow, "フォロー対象が見つかりません"),
        Stay(ErrorType.FOLLOW_ALREADY_DONE, Error.FollowedAlready, "フォローしようとしましたがすでにフォローしています"),
        Stay(ErrorType.FOLLOW_MYSELF, Error.FollowsSelf, "自身のIDをフォローしようとしました"),
        ToTitle(ErrorType.GACHA_PICKUP_TERM_FAIL, Error.DrawClosed, "期限が切れたガチャです。"),
        ToTitle(ErrorType.QUEST_OLD, Error.QuestClosed, "期限が切れたクエストです。"),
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

    /// <summary>As the server writes it.</summary>
    public static string CodeOf(Error error) => error.ToString("D");

    /// <summary>A code that the table does not know gives a row that names it and leads to the title.</summary>
    public static TErrorInfo SearchCode(string? errorCode)
    {
        foreach (var row in TABLE)
        {
            if (row._m_code == errorCode) return row;
        }

        return new TErrorInfo("UNDEFINED", errorCode ?? "", $"未定義のエラーコードが発生しました。\nERROR CODE[{errorCode}]", _m_title: true);
    }

    private static TErrorInfo ToTitle(ErrorType type, Error error, string text) => new(type.ToString(), CodeOf(error), text, _m_title: true);

    private static TErrorInfo Stay(ErrorType type, Error error, string text) => new(type.ToString(), CodeOf(error), text, _m_title: false);

    /// <summary>One row of the table.</summary>
    public readonly record struct TErrorInfo(string _m_name, string _m_code, string _m_text, bool _m_title);
}
