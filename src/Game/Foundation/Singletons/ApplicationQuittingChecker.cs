/// <summary>Tells whether the program is ending: clean-up that only serves a later frame is left out then.</summary>
public static class ApplicationQuittingChecker
{
    public static bool IsQuitting => Loop.IsQuitting;
}
