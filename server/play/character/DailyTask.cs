/*
 * Holds one order and its count, done from Goal upwards.
 */
using System.Text.Json.Serialization;

namespace Kessar.Server;

sealed record DailyTask(int Monster, int Map, int Goal)
{
    public int Count { get; set; }

    [JsonIgnore]
    public bool IsDone => Count >= Goal;
}
