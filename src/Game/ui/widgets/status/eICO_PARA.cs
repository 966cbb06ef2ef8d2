namespace VeskJ.UI;

/// <summary>What an amount is of, as a cell of the set ico_para.</summary>
public enum eICO_PARA { COIN, DIAMOND, BADGE, AP, FOLLOW, TICKET, PICTURE }
