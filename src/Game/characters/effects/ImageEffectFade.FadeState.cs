public sealed partial class ImageEffectFade
{
    /// <summary>One cover and its way from one colour to another.</summary>
    public sealed class FadeState(Image image)
    {
        public readonly Image image = image;
        public Color fromColor;
        public Color toColor;

        /// <summary>In seconds; 0 is at once.</summary>
        public float time;

        public bool isFade;

        /// <summary>Particles that come and go with the cover.</summary>
        public GameObject? _m_effect;

        /// <summary>With a rule picture the fade is shown as a wipe, and the cover's own image is left alone.</summary>
        public Texture? tex;

        /// <summary>The alpha that was applied last.</summary>
        public float alpha;

        public Action? CbComp;
        public float playSec;

        /// <summary>How much faster than time it runs, to catch up with <see cref="playOriginTime"/>.</summary>
        public float mag = 1;

        /// <summary>All that was skipped since the start.</summary>
        public float lerpTime;

        /// <summary>Where it ought to be by now.</summary>
        public float playOriginTime;

        private readonly List<ParticleSystem> particles = [];

        public GameObject obj => image.GameObject;

        public GameObject GetRectTransform() => obj;

        public void FadeStart(Color fromColor, Color toColor, float time)
        {
            (this.fromColor, this.toColor, this.time) = (fromColor, toColor, time);
            FadeStart();
        }

        public void FadeStart()
        {
            if (isFade) FadeEnd();
            isFade = true;
            SetImageAlpha(0);
            playSec = lerpTime = playOriginTime = 0;
        }

        public void FadeEnd()
        {
            isFade = false;
            SetImageAlpha(1);
            CbComp?.Invoke();
        }

        public void Update()
        {
            if (!isFade) return;
            if (time != 0)
            {
                SetImageAlpha(playSec / time);
                mag = MathF.Max(1, playOriginTime - playSec + 1);
                playSec += Time.Delta * mag;
                playOriginTime += Time.Delta;
                if (playSec <= time) return;
                playSec = 0;
            }

            FadeEnd();
        }

        public void AddPlaySec(float addTime)
        {
            if (!isFade) return;
            lerpTime += addTime;
            playOriginTime = MathF.Max(playOriginTime, lerpTime);
            Update();
        }

        /// <param name="rate">The progress, from 0 to 1.</param>
        public void SetImageAlpha(float rate)
        {
            var color = Color.Lerp(fromColor, toColor, rate);
            alpha = color.A;
            if (tex == null) image.Color = color;
            else SetRuluTexture(rate);
            SetEffectAlpha(alpha);
        }

        public void SetEffectAlpha(float alpha)
        {
            if (_m_effect == null) return;
            particles.Clear();
            foreach (var system in _m_effect.GetComponentsBelow(found: particles)) system.StartColor = system.StartColor with { A = alpha };
        }

        public void SetRuluTexture(float rate)
        {
            var wipe = LayerManager.Instance.GetFadeImage();
            wipe.Color = Color.Lerp(fromColor, toColor, rate);
            wipe.Range = fromColor.A < toColor.A ? rate : 1 - rate;
            wipe.Rule = tex;
        }
    }
}
