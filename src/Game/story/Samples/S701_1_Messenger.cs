/// <summary>An earlier form of the chat's screen, which nothing leads to. Its id marks the way to the chats in the collection.</summary>
public sealed class S701_1_Messenger : VeskSceneBase
{
    private const string Template = "Messenger/Messenger";

    private GameObject? chat;

    protected override IEnumerator PrepareAlone(string name)
    {
        StatusManager.Instance.SceneData.Collection._m_messangerAssetID = S701_1_Messenger_.SampleChat;
        yield break;
    }

    protected override void LoadEntry() => Load(Template, isBundle: false);

    protected override void LoadFinish()
    {
        GameObject.LocalScale = Vector3.One;
        chat = GetResource<GameObject>(Template)?.Copy(GameObject);
    }

    protected override void Term() => chat?.DestroyNow();
}
