namespace Kessar;

/// <summary>Reports how far players get.</summary>
public interface IEventReporter
{
    void report(string name, string key = null, string value = null);
}
