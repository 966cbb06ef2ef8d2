// Parts that show their template as it is drawn.

/// <summary>The filters and orders of badges, with nothing chosen.</summary>
public sealed class DialogPartsCenterFilter01() : DialogPartsContent(2, "Filter001");

/// <summary>The filters and orders of members, with nothing chosen.</summary>
public sealed class DialogPartsCenterFilter02() : DialogPartsContent(2, "Filter002");

/// <summary>An empty photo frame.</summary>
public sealed class DialogPartsCenterViewItem01() : DialogPartsContent(4, "ImageFrame");

/// <summary>The form for an enhancement.</summary>
public sealed class DialogPartsCenterViewItem02() : DialogPartsContent(4, "BadgeParaView");

/// <summary>The place of one badge.</summary>
public sealed class DialogPartsCenterViewItem04() : DialogPartsContent(4, "BadgeView");

/// <summary>The places of items.</summary>
public sealed class DialogPartsCenterViewItem05() : DialogPartsContent(4, "ItemView");

/// <summary>The tray for the dyes of a costume.</summary>
public sealed class DialogPartsCenterViewItem06() : DialogPartsContent(4, "PatternView");

/// <summary>The card of a player who could be followed. It keeps the profile, and shows none of it.</summary>
public sealed class DialogParts_08_part_001() : DialogPartsContent(8, "FollowInfo")
{
    public DialogManager.TFollowDialogInfo _m_info;

    protected override bool Stacked => true;

    public void SetParam(DialogManager.TFollowDialogInfo info) => _m_info = info;
}
