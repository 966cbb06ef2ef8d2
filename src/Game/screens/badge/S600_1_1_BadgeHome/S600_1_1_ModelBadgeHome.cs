/// <summary>The counter itself needs the badges only to see who wears one that is gone.</summary>
public sealed class S600_1_1_ModelBadgeHome : BadgeModel;
