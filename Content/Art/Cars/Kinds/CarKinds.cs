namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>All kinds of cars, a line each.</summary>
public static class CarKinds
{
    private static readonly Dictionary<string, CarKind> Kinds = new()
    {
        ["Dragster"] = new Dragster
        {
            Front = new Axle(7.62f, 0.42f, 0.285f, 0.095f, 0.7f),
            Rear = new Axle(0f, 0.775f, 0.457f, 0.45f, 0.45f),
            Eyes = new Vector3(0f, 0.96f, 2.2f),
            BurnsAllTheWay = true,
            FlameLength = 0.8f,
            FollowDistance = 7.5f,
            StartCameraHeight = 1.9f,
        },
        ["Gasser"] = new Gasser
        {
            Front = new Axle(2.92f, 0.76f, 0.335f, 0.13f, 0.62f),
            Rear = new Axle(0f, 0.73f, 0.40f, 0.30f),
            Lift = 0.12f,
            Rake = 2.6f,
            Eyes = new Vector3(-0.35f, 1.3f, 0.7f),
        },
        ["FiftiesCoupe"] = new FiftiesCoupe
        {
            Front = new Axle(2.92f, 0.79f, 0.33f, 0.18f),
            Rear = new Axle(0f, 0.74f, 0.365f, 0.30f),
            Eyes = new Vector3(-0.35f, 1.18f, 0.7f),
        },
        ["SeventiesCoupe"] = new SeventiesCoupe
        {
            Front = new Axle(2.74f, 0.78f, 0.325f, 0.19f),
            Rear = new Axle(0f, 0.745f, 0.365f, 0.33f),
            Eyes = new Vector3(-0.34f, 1.02f, 0.6f),
        },
        ["NinetiesCoupe"] = new NinetiesCoupe
        {
            Front = new Axle(2.58f, 0.775f, 0.315f, 0.19f),
            Rear = new Axle(0f, 0.735f, 0.345f, 0.32f),
            Eyes = new Vector3(-0.34f, 1.04f, 0.6f),
        },
        ["ProMod"] = new ProMod
        {
            Front = new Axle(2.92f, 0.85f, 0.315f, 0.13f),
            Rear = new Axle(0f, 0.745f, 0.438f, 0.43f, 0.47f),
            Eyes = new Vector3(-0.3f, 0.96f, 0.55f),
        },
        ["FunnyCar"] = new FunnyCar
        {
            Front = new Axle(3.18f, 0.845f, 0.29f, 0.13f),
            Rear = new Axle(0f, 0.735f, 0.457f, 0.43f, 0.45f),
            Eyes = new Vector3(0f, 1f, 0.25f),
            BurnsAllTheWay = true,
            FlameLength = 0.8f,
        },
    };

    public static IEnumerable<string> Names => Kinds.Keys;

    public static CarKind Find(string name) => Kinds.GetValueOrDefault(name) ?? throw new KeyNotFoundException($"There is no kind of car '{name}', but {string.Join(", ", Kinds.Keys)}.");
}
