/// <summary>Shows or hides a group, to the eye and to the pointer at once.</summary>
public static class CanvasGroupExtension
{
    public static void HideCanvasGroup(this CanvasGroup group) => (group.Alpha, group.BlocksHits, group.Interactable) = (0, false, false);

    public static void ShowCanvasGroup(this CanvasGroup group) => (group.Alpha, group.BlocksHits, group.Interactable) = (1, true, true);
}
