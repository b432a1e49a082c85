namespace PDLX.Menu;

/// <summary>The priorities of the things that answer Back; the highest is asked first.</summary>
public static class FocusPriorities
{
    public const int Loading = 9999;
    public const int Dialog = 1000;
    public const int HUD = 700;
    public const int Panel = 600;
    public const int StateMachine = 500;
    public const int Global = 0;
}
