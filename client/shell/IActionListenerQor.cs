/*
 * Passes an action's number and a parameter object to its handler.
 */
namespace Kessar;

public interface IActionListenerQor
{
    void performAction(int idAction, mObjectQor p);
}
