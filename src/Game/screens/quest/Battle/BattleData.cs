/// <summary>A timeline of a battle: what one fighter says and does, and where the camera goes meanwhile.</summary>
public sealed class BattleData : Component
{
    public Data[] data = [];

    private bool isMoveTween;
    private bool isRotateTween;

    /// <summary>A camera that is on its way when the task is stopped goes on to its marker.</summary>
    /// <param name="cameraReverse">Mirrors the camera's way, for whoever stands on the right.</param>
    public IEnumerator Play(VeskCharacterController character, GameObject camera, bool cameraReverse)
    {
        foreach (var entry in data)
        {
            Act(character, entry);
            if (entry.cameraPos != null) Send(camera, entry.cameraPos, new TweenTime(entry.timeLine, entry.easeType), cameraReverse);
            yield return Wait.Seconds(entry.timeLine);
            while (isMoveTween || isRotateTween) yield return null;
        }
    }

    private static void Act(VeskCharacterController character, Data entry)
    {
        var isMasked = character.characterID == Battle.StandardEnemy;
        if (entry.voiceData is not [] && !isMasked)
        {
            var voice = entry.voiceData[Chance.UpTo(0, entry.voiceData.Length - 1)];
            character.SetTalk(voice);
            SoundManager.Instance.playVoice(voice, volume: 1);
        }

        if (entry.motionData != "") character.SetMotion(entry.motionData, 0);
        if (entry.facialData != 0 && !isMasked) character.SetFacial(entry.facialData);
    }

    private void Send(GameObject camera, GameObject marker, TweenTime time, bool isMirrored)
    {
        var side = isMirrored ? -1 : 1;
        isMoveTween = isRotateTween = true;
        Tween.Move(camera, marker.Position * new Vector3(side, 1, 1), time, OnMoveTweenEnd);
        Tween.Turn(camera, marker.Angles * new Vector3(1, side, 1), time, OnRotateTweenEnd);
    }

    private void OnMoveTweenEnd() => isMoveTween = false;

    private void OnRotateTweenEnd() => isRotateTween = false;

    /// <summary>One entry. What it leaves empty stays as it is.</summary>
    public sealed class Data
    {
        /// <summary>Seconds until the next entry. At 0 the camera jumps, and the next comes a frame later.</summary>
        public float timeLine;

        /// <summary>One of them is spoken.</summary>
        public AudioClip[] voiceData = [];

        public string motionData = "";
        public int facialData;
        public GameObject? cameraPos;
        public Ease easeType;

        /// <summary>Not played: effects bring their own sounds.</summary>
        public AudioClip[] seData = [];
    }
}
