#version 330
// A tile of the light that falls through leaves: each gap between them throws a round picture of the sun. The wind moves
// them.

in vec2 place;

uniform float time;

out vec4 result;

const float Tau = 6.2831853;

vec4 chance(vec2 cell, float count)
{
    cell = mod(cell, count);
    vec4 seed = fract(cell.xyxy * vec4(0.1031, 0.1030, 0.0973, 0.1099) + count * 0.37);
    seed += dot(seed, seed.wzxy + 33.33);
    return fract((seed.xxyz + seed.yzzw) * seed.zywx);
}

float spots(float count, float size)
{
    vec2 at = place * count;
    vec2 cell = floor(at);
    float light = 0.0;
    for (int i = 0; i < 9; i++)
    {
        vec2 near = cell + vec2(i % 3 - 1, i / 3 - 1);
        vec4 own = chance(near, count);
        vec2 middle = near + own.xy + 0.12 * sin(time * (0.6 + own.w) + own.zw * Tau);
        float radius = size * (0.35 + own.z * 0.65);
        light += smoothstep(radius, radius * 0.45, distance(at, middle)) * (0.35 + 0.65 * own.w);
    }
    return light;
}

void main()
{
    // Gaps come in clusters where boughs part.
    float gaps = 0.55 + 0.45 * sin(place.x * Tau + 2.0 * sin(place.y * Tau)) * sin(place.y * Tau * 2.0 + sin(place.x * Tau));
    float light = spots(5.0, 0.62) * gaps + spots(9.0, 0.5) * gaps * 0.5;
    result = vec4(min(light, 1.0), 0.0, 0.0, 1.0);
}
