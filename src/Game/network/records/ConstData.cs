/// <summary>The numbers by which game and server tell kinds of items apart.</summary>
public static class ConstData
{
    public enum PresentItemCategory { None, Supply, Material, Badge, Flag, Costume, Currency, Jewel, EventMaterial }

    public enum FlagType { motion = 20001, bg = 30001, camera = 40001, facial = 50001, voice = 60001, messenger = 70001 }
}
