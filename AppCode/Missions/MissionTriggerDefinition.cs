using Engine.Assets;

namespace PDLX.Missions;

/// <summary>What brings a mission forward. Each kind has its own settings, and missions may share one.</summary>
public abstract class MissionTriggerDefinition : DataAsset;
