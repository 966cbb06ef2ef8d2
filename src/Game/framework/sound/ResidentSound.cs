/// <summary>The numbers of the sounds with which the interface answers, for <see cref="SoundManager.playSEResident"/>.</summary>
public static class ResidentSound
{
    public const int Tap = 2;
    public const int Decide = 3;
    public const int GoBack = 4;
    public const int Open = 5;
    public const int Close = 6;
}
