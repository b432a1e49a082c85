// What holds for a whole picture. The renderer fills it; FrameData is its twin.
layout(std140) uniform Frame
{
    mat4 uViewProjection;
    vec4 uEye;            // place; w seconds since the start
    vec4 uSunDirection;   // towards the sun; w wetness
    vec4 uSunLight;
    vec4 uSkyLight;       // from above; w floodlights, 0 to 1
    vec4 uGroundLight;    // from below; w stars
    vec4 uGroundColor;    // what the ground throws back on average; w how many joints soft bodies move
    vec4 uZenith;         // w how fast the horizon's colour gives way
    vec4 uHorizonToSun;
    vec4 uHorizonAway;
    vec4 uGlowWay;        // xy direction in which the sky is brightest
    vec4 uFog;            // w share of the view that a metre takes
    vec4 uFloodRows;      // distance from the middle, height, spacing, first z
    vec4 uPicture;        // width, height and their inverse
    vec4 uColorMatrix[3];
    vec4 uTone;           // hue kept, film curve, contrast, width of the vignette against its height
    vec4 uVignette;       // centre, strength, edge
    vec4 uVignetteColor;  // w saturation
    mat4 uShadow[4];      // from the world to each shadow picture, 0 to 1
    vec4 uShadowStep;     // size of a pixel of each shadow picture in metres
    vec4 uLightBoxes[8];  // centre and half width, light and half length
    vec4 uCovers[12];     // three for each thing that stands on the ground: place and heading, half size and strength, ground height
    vec4 uLamps[16];      // place and range, light
    ivec4 uCounts;        // light boxes, covers, lamps, shadow pictures
};

const float PI = 3.14159265;

float saturate(float x) { return clamp(x, 0.0, 1.0); }

// 1 below `from`, 0 above `to`. GLSL leaves smoothstep undefined when its larger edge comes first.
float fadeOut(float from, float to, float x) { return 1.0 - smoothstep(from, to, x); }

// How strongly a surface mirrors at a flat angle.
float flatAngle(float facing) { float x = 1.0 - saturate(facing); return x * x * (x * x) * x; }

vec3 fromPainted(vec3 color) { return color * color; }
