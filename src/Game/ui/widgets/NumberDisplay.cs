/// <summary>Shows a number in a fixed row of digit pictures.</summary>
public sealed class NumberDisplay : Component
{
    private const int MostPlaces = 10;

    /// <summary>The places, the highest first.</summary>
    public GameObject?[] Number = [];

    /// <summary>The pictures of 0 to 9.</summary>
    public Sprite?[] Base = [];

    public int Num;

    /// <summary>Whether leading zeros are left in sight.</summary>
    public bool isZeroOnFrontAvailable;

    public void SetNumber(int number)
    {
        Num = number;
        Display();
    }

    /// <summary>A number that does not fit the places changes nothing.</summary>
    public void Display()
    {
        if (Number.Length > MostPlaces || Num < 0 || Num >= Math.Pow(10, Number.Length)) return;
        for (var place = 0; place < Number.Length; place++)
        {
            if (Number[place]?.GetComponentBelow<Image>() is not { } image) return;
            var upToHere = Num / (int)Math.Pow(10, Number.Length - 1 - place);
            image.Sprite = Base.ElementAtOrDefault(upToHere % 10);
            if (upToHere > 0 || place == Number.Length - 1) image.Alpha = 1;
            else if (!isZeroOnFrontAvailable) image.Alpha = 0;
        }
    }
}
