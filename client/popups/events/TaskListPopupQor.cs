/*
 * Creates its single instance at the first gI() call, then reuses it.
 */
namespace Kessar;

public partial class TaskListPopupQor : PopupQor
{
    public static TaskListPopupQor me;

    public static TaskListPopupQor gI() => me ??= new();

    public void init() { }
}
