/*
 * Feeds hand-made steps of time, distance and speed to the recorder and checks the splits it
 * interpolates between them.
 */
using PDLX.Gameplay.Cars;

namespace Tests.AppCode.Gameplay.Cars;

public class RaceStripSplitRecorderTests
{
    [Fact]
    public void Splits_are_exact_within_a_step_and_final_after_an_eighth_of_a_mile()
    {
        var splits = new RaceStripSplitRecorder();
        // Comes before the clock starts and must leave no split.
        splits.RecordAfterPhysicsStep(0.5, 90f, 10f);
        splits.NotifyElapsedClockStart(0.0, 0f);

        splits.RecordAfterPhysicsStep(1.00, 18f, 25f);
        splits.RecordAfterPhysicsStep(1.02, 18.5f, 25f);
        splits.RecordAfterPhysicsStep(4.00, 200f, 60f);
        splits.RecordAfterPhysicsStep(4.02, 202f, 62f);
        splits.RecordAfterPhysicsStep(4.04, 100f, -50f);
        splits.RecordAfterPhysicsStep(4.06, 300f, 90f);

        // 60 feet are 18.288 metres, 0.288 of the 0.5 metres between two steps, so about 0.0115 of
        // their 0.02 seconds are added to 1.00.
        Assert.Equal(1.0116f, splits.TimeTo60Feet, 1e-4f);
        Assert.Equal(4.0117f, splits.TimeToEighthMile, 1e-4f);
        Assert.Equal(61.17f, splits.SpeedAtEighthMileMetersPerSecond, 1e-2f);
    }
}
