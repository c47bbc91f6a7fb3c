/*
 * Keeps the state of a task conversation in the one instance that gI creates on demand.
 */
namespace Kessar;

public partial class ChatTaskPopupQor : PopupQor
{
    public static ChatTaskPopupQor me;

    public static ChatTaskPopupQor gI() => me ??= new();

    public int indexFocus;
    public bool isTaskPhu, isError;
    public long timeNhanNV;
    public string nameTask;

    public void start(string info, string[] menu, NpcGame npc) { }
}
