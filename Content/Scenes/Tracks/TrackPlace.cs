/*
 * Turns a place's data into the scene objects of a strip and its surroundings, all of them under
 * the root object handed in. Build runs the steps one after another; each makes its meshes through
 * art helpers and hangs them up with Add, or with Create where an object has no mesh of its own.
 * Strip is null until Build has run, so TrackLand reads it only afterwards. Positions come from
 * TrackLayout, with x across the strip, z along it and the middle of the strip at x = 0. Objects
 * with TrackLamps are lit later by the light that TrackDaylight applies.
 */
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using Engine.Splines;
using PDLX.Content.Art.Places;
using PDLX.Content.Art.Shaders;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Builds the strip and the land around it.</summary>
internal sealed class TrackPlace(PlaceData place, SceneObject root)
{
    /// <summary>
    /// Goes to the track builder only; the outer faces are not counted in TrackWidth.
    /// </summary>
    private const float WallThickness = 0.24f;
    /// <summary>
    /// Both scales the glare squares and widens their bounds, so that the two stay in step.
    /// </summary>
    private const float GlareSize = 4.4f;

    /// <summary>
    /// Shared by walls, stands, masts, vans and more, so a property set on it changes them all, in
    /// each place that is built.
    /// </summary>
    private static readonly Material Plain = new(ShaderFiles.Surface("Solid"), "place");
    /// <summary>
    /// The colour at full strength, which TrackLamps multiplies by the strength of the floodlights:
    /// at 0.5 it becomes 4.5, 4.2, 3.8.
    /// </summary>
    private static readonly Color Floodlight = new(9f, 8.4f, 7.6f);

    /// <summary>Carries the spline, and grows with it.</summary>
    public SceneObject Strip { get; private set; } = null!;

    /// <summary>
    /// Meant to run once for each root: a second run would add everything again and point Strip at
    /// the newer road.
    /// </summary>
    public void Build()
    {
        AddStrip();
        AddGround();
        AddScenery();
        AddStands();
        AddFloodlights();
        AddStartArea();
        AddFinish();
        StartCrew.AddTo(root);
    }

    /// <summary>
    /// The road is a straight spline between two corner knots, from which DynamicRaceTrack on the
    /// same object makes road and walls.
    /// </summary>
    private void AddStrip()
    {
        const float thickness = 0.5f;
        // Lowered by half its thickness, 0.25, so that a body centred on the spline has its top at
        // height 0, just above the land at -0.02.
        Strip = Create("Strip", new Vector3(0f, -thickness / 2f, 0f));
        Strip.AddComponent(
            new SplineContainer
            {
                Spline = new Spline(
                    SplineKnot.Corner(new Vector3(0f, 0f, TrackLayout.NearEndZ)),
                    SplineKnot.Corner(new Vector3(0f, 0f, TrackLayout.FarEndZ))
                ),
            }
        );
        Strip.AddComponent(new MeshRenderer { CastsShadows = false, IsStatic = true });
        // WallX is measured from the middle to one side, hence the doubled width. AddGround starts
        // its land at the same WallX, so the two edges meet.
        Strip.AddComponent(
            new DynamicRaceTrack
            {
                TrackWidth = 2f * TrackLayout.WallX,
                TrackThickness = thickness,
                SamplingResolution = 10f,
                WallHeight = TrackLayout.WallHeight,
                WallThickness = WallThickness,
                TrackMaterial = new Material(ShaderFiles.Surface("Strip"), "strip"),
                WallMaterial = new Material(ShaderFiles.Surface("Picture"), "walls").Set("_BaseColor", Color.FromHex(0xC9C6BE)),
            }
        );
        // The spline's walls run along the strip only; the ends and the boards are meshes of their
        // own.
        Add("Walls", Barriers.BuildEnds(), Plain);
        Add("Wall boards", Barriers.BuildBoards(), SponsorBoards.Material);
    }

    /// <summary>
    /// Four quads frame the strip and leave its rectangle open: left and right over the full
    /// length, then the gaps behind the far end and before the near end. Their shared edges use the
    /// same coordinates, so a changed limit must change in each quad that has it.
    /// </summary>
    private void AddGround()
    {
        var ground = new MeshBuilder();
        const float x = TrackLayout.WallX;
        // With a sea, the land stops 30 beyond the shore's distance, so that it runs on under the
        // water's edge: a sea at 100 gives land out to x = -130. Without one it reaches as far as
        // on the right, 1400.
        var left = place.Sea is { } sea ? sea + 30f : 1400f;
        ground.Quad(
            new Vector3(-left, -0.02f, -1300f),
            new Vector3(-left, -0.02f, 1500f),
            new Vector3(-x, -0.02f, 1500f),
            new Vector3(-x, -0.02f, -1300f)
        );
        ground.Quad(
            new Vector3(x, -0.02f, -1300f),
            new Vector3(x, -0.02f, 1500f),
            new Vector3(1400f, -0.02f, 1500f),
            new Vector3(1400f, -0.02f, -1300f)
        );
        ground.Quad(
            new Vector3(-x, -0.02f, TrackLayout.FarEndZ),
            new Vector3(-x, -0.02f, 1500f),
            new Vector3(x, -0.02f, 1500f),
            new Vector3(x, -0.02f, TrackLayout.FarEndZ)
        );
        ground.Quad(
            new Vector3(-x, -0.02f, -1300f),
            new Vector3(-x, -0.02f, TrackLayout.NearEndZ),
            new Vector3(x, -0.02f, TrackLayout.NearEndZ),
            new Vector3(x, -0.02f, -1300f)
        );
        var land = Add(
            "Land",
            ground.Build("land"),
            new Material(ShaderFiles.Surface("Ground"), "land").Set("_BaseColor", place.Ground).Set("_SecondColor", place.GroundPatches)
        );
        land.SceneObject.AddComponent<Terrain>();

        Add("Hills", Horizon.BuildHills(place), new Material(ShaderFiles.Surface("Hills"), "hills")).ReceivesShadows = false;
        Add("Town", Horizon.BuildTown(place), new Material(ShaderFiles.Surface("FarLamps"), "town"))
            .SceneObject.AddComponent(new TrackLamps { Color = new Color(3f, 1.9f, 0.8f) });
        // The sea lies on the left, the side where the land was cut short for it.
        if (place.Sea is { } shore)
            Add("Sea", Horizon.BuildSea(shore), new Material(ShaderFiles.Surface("Water"), "sea"));
    }

    /// <summary>Behind the stands, and close to the strip where there are none.</summary>
    private void AddScenery()
    {
        // Where the next stand of the longer row would begin. With 3 stands on the left and 2 on
        // the right, that is three spacings after FirstStandZ, so the closer trees stay clear of
        // both rows.
        var standsEnd = TrackLayout.FirstStandZ + (TrackLayout.StandSpacing * Math.Max(place.LeftStands, place.RightStands));
        Scatter(
            TrackLayout.NearEndZ - 60f,
            TrackLayout.FarEndZ + 120f,
            TrackLayout.StandX + 14f,
            depth: 45f,
            place.TreesPerSide,
            buildings: 8
        );
        // Starts closer in than the first belt, by 14, and takes a third of the trees, rounded
        // down: 50 for each side become 16.
        Scatter(standsEnd, TrackLayout.FarEndZ + 40f, TrackLayout.StandX, depth: 11f, place.TreesPerSide / 3, buildings: 0);

        void Scatter(float near, float far, float distance, float depth, int trees, int buildings)
        {
            // It covers a hundred metres more at either end than it is told.
            const float beyondEnds = 200f;
            // The placer works outwards from this object, so it sits halfway between the ends. For
            // near = -60 and far = 540 it is at 240, and the placer is told 400 of the 600 metres.
            var middle = Create("Middle of the scenery", new Vector3(0f, 0f, (near + far) / 2f));
            middle.AddComponent(
                new TracksideSceneryPlacer
                {
                    TrackCenterTransform = middle.Transform,
                    TrackWidth = 2f * distance,
                    TrackLength = far - near - beyondEnds,
                    BuildingPrefabs = [.. place.Buildings.Select(Props.Build)],
                    TreePrefabs = [.. place.Trees.Select(Props.Build)],
                    NumberOfBuildingsPerSide = buildings,
                    NumberOfTreesPerSide = trees,
                    MinBuildingDistanceFromTrackEdge = 10f,
                    MaxBuildingPlacementDepth = 40f,
                    MinSpacingBetweenBuildings = 26f,
                    MinTreeDistanceFromTrackEdge = 1.5f,
                    MaxTreePlacementDepth = depth,
                }
            );
        }
    }

    /// <summary>
    /// Stands on both sides share one loop and one numbering: even numbers are on the right, odd
    /// ones on the left, and half the number is the place in the row.
    /// </summary>
    private void AddStands()
    {
        // Built once and shared by all stands; only the boards and the people differ from stand to
        // stand.
        var (stand, lamps) = (Grandstand.Build(place), Grandstand.BuildLamps());
        var lampMaterial = new Material(ShaderFiles.Surface("Bulb"), "stand lamps").Set("_BaseColor", new Color(0.8f, 0.8f, 0.8f));
        // Runs to twice the longer row, so the shorter one is skipped past its end. With 1 left
        // and 3 right, numbers 0 to 5 are tried and 3 and 5 are left out. Skipped numbers are not
        // reused, so a stand's boards and crowd don't depend on the other side.
        for (var number = 0; number < 2 * Math.Max(place.LeftStands, place.RightStands); number++)
        {
            var isRight = number % 2 == 0;
            if (number / 2 >= (isRight ? place.RightStands : place.LeftStands))
                continue;

            // The whole-number division comes first, so 2 and 3 both give 1 and face each other.
            var near = TrackLayout.FirstStandZ + (number / 2 * TrackLayout.StandSpacing);
            // A left stand is turned by 180 degrees and so extends towards lower z. Starting it
            // one length further on makes it cover the same stretch as its partner on the right.
            var parent = Create(
                "Grandstand",
                new Vector3(isRight ? TrackLayout.StandX : -TrackLayout.StandX, 0f, isRight ? near : near + Grandstand.Length)
            );
            parent.Transform.LocalEulerAngles = new Vector3(0f, isRight ? 0f : 180f, 0f);
            Add("Rows", stand, Plain, parent);
            Add("Boards", Grandstand.BuildBoards(number * 2), SponsorBoards.Material, parent);
            Add("Lamps", lamps, lampMaterial, parent).SceneObject.AddComponent(new TrackLamps { Color = new Color(4f, 3.9f, 3.6f) });
            new SceneObject("Crowd", parent).AddComponent(
                new SeatedCrowdRenderer
                {
                    CrowdMesh = Spectator.Seated,
                    CrowdMaterial = Spectator.Material,
                    LocalMatrices = Grandstand.SeatPeople(number),
                }
            );
        }
    }

    private void AddFloodlights()
    {
        Add("Masts", FloodlightMasts.BuildMasts(), Plain);
        var lamps = Add(
            "Floodlights",
            FloodlightMasts.BuildLamps(),
            new Material(ShaderFiles.Surface("Bulb"), "floodlights").Set("_BaseColor", new Color(0.85f, 0.85f, 0.85f))
        );
        var glare = Glare.Create("glare of the floodlights");
        // Gets the same glare material that the copies below are drawn with, so that setting its
        // strength reaches them.
        lamps.SceneObject.AddComponent(new TrackLamps { Color = Floodlight, Glare = glare });

        // Scaling comes before moving. The other way round, the lamps' positions would be
        // multiplied by 4.4 as well.
        Matrix4x4[] places =
        [
            .. FloodlightMasts.Places.Select(place => Matrix4x4.CreateScale(GlareSize) * Matrix4x4.CreateTranslation(place)),
        ];
        // Gathered from the lamps' middles alone, then widened by 8.8 so that the squares around
        // the outermost lamps lie inside too.
        var bounds = FloodlightMasts
            .Places.Aggregate(Bounds.Empty, static (bounds, place) => bounds.With(place))
            .Expanded(new Vector3(2f * GlareSize));
        // Must stay a child of the lamps, because TrackLamps hides its children when the strength
        // is 0.
        new SceneObject("Glare", lamps.SceneObject).AddComponent(
            new Copies { Meshes = new InstancedMeshes(Glare.Square, glare, new InstanceBatch("glare", places), bounds) }
        );
    }

    private void AddStartArea()
    {
        Add("Tower", StartArea.BuildTower(place), Plain);
        Add(
            "Tower windows",
            StartArea.BuildTowerWindows(),
            new Material(ShaderFiles.Surface("Bulb"), "windows").Set("_BaseColor", Color.FromHex(0x1B2430))
        )
            .SceneObject.AddComponent(new TrackLamps { Color = new Color(0.9f, 0.5f, 0.19f) });
        (uint Color, float X, float Z, float Heading)[] vans =
        [
            (0xE9E6DF, -10.1f, -41f, 4f),
            (0xB8282E, -10.2f, -33.5f, 176f),
            (0x2A4FA0, 10.2f, -39f, 183f),
            (0xE0A21E, 10.1f, -31f, 2f),
            (0xE9E6DF, 10.3f, -23f, 180f),
        ];
        // All vans share the plain material, so the colour has to go into each van's mesh. They
        // stand behind the staged cars, about 10 to either side of the middle.
        foreach (var (color, x, z, heading) in vans)
        {
            var van = Add("Van", StartArea.BuildVan(Color.FromHex(color)), Plain);
            (van.Transform.LocalPosition, van.Transform.LocalEulerAngles) = (new Vector3(x, 0f, z), new Vector3(0f, heading, 0f));
        }
    }

    /// <summary>A bridge with the place's name, and a board for each lane behind it.</summary>
    private void AddFinish()
    {
        // The parts below are placed relative to the finish line, so moving FinishZ takes them
        // along.
        var finish = Create("Finish gantry", new Vector3(0f, 0f, TrackLayout.FinishZ));
        Add("Frame", FinishGantry.BuildFrame(), Plain, finish);
        Add("Sign", FinishGantry.BuildSign(), FinishGantry.PaintSign(place.Name), finish);
        foreach (var side in (float[])[-1f, 1f])
        {
            var board = Add("Scoreboard", FinishGantry.BuildBoard(Scoreboard.Width, Scoreboard.Height), Plain, finish);
            // Half the width is taken off so that a board drawn from its left edge is centred 12.6
            // from the middle. It stands 9 behind the line.
            board.Transform.LocalPosition = new Vector3((side * 12.6f) - (Scoreboard.Width / 2f), 2.6f, 9f);
            // Starts out blank; the renderer is handed to the Scoreboard.
            var digits = Add(
                "Digits",
                ScoreDigits.Write(Scoreboard.Width, Scoreboard.Height, " "),
                ScoreDigits.CreateMaterial(),
                board.SceneObject
            );

            // Well before the case, which would show through the digits when a replay looks at them from far away.
            digits.Transform.LocalPosition = new Vector3(0f, 0f, -0.25f);
            // Belongs to the gantry and not to the board, and has a material for each side, so
            // that one lane's lamps can change without the other's.
            var lamps = Add(
                "Winner's lamps",
                FinishGantry.BuildLamps(side),
                new Material(ShaderFiles.Surface("Bulb"), "winner's lamps"),
                finish
            );
            // The positive side is the player's, matching the lanes in TrackScene.
            board.SceneObject.AddComponent(
                new Scoreboard
                {
                    Digits = digits,
                    Lamps = lamps,
                    IsPlayerLane = side > 0f,
                }
            );
        }
    }

    /// <summary>
    /// Hangs the mesh on the root unless a parent is given, and returns the renderer so that
    /// callers can move it or add components to its object.
    /// </summary>
    private MeshRenderer Add(string name, Mesh mesh, Material material, SceneObject? parent = null) =>
        new SceneObject(name, parent ?? root).AddComponent(
            new MeshRenderer
            {
                Mesh = mesh,
                Materials = [material],
                IsStatic = true,
            }
        );

    /// <summary>
    /// The position is relative to the root, which is always the parent.
    /// </summary>
    private SceneObject Create(string name, Vector3 position = default)
    {
        var made = new SceneObject(name, root);
        made.Transform.LocalPosition = position;
        return made;
    }
}
