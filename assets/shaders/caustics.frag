#version 330
// A tile of sea surface with waves that fit together at its edges. Red: how strongly the waves gather the sunlight
// on the ground, where 0.25 is plain daylight. Green and blue: slope of the surface.

in vec2 place;

uniform float time;

out vec4 result;

const float Tau = 6.2831853;

// Whole numbers of waves along x and y; the last two are height and pace.
const vec4 waves[9] = vec4[](
    vec4(1, 2, 1.00, 0.9), vec4(-2, 1, 1.00, 1.1), vec4(3, 1, 0.62, 1.3), vec4(-1, -3, 0.66, 1.2), vec4(2, -3, 0.52, 1.5),
    vec4(4, 2, 0.33, 1.7), vec4(-4, 3, 0.28, 1.9), vec4(1, 5, 0.30, 1.8), vec4(-5, -2, 0.24, 2.1));

const float Focus = 0.0105;

vec2 slopeAt(vec2 at)
{
    vec2 slope = vec2(0.0);
    for (int i = 0; i < 9; i++)
    {
        slope += waves[i].xy * (waves[i].z * cos(dot(waves[i].xy, at) * Tau + time * waves[i].w + float(i) * 1.7));
    }
    return slope;
}

void main()
{
    // The ray that lands here left the surface a little aside, where the slope bent it this way.
    vec2 slope = slopeAt(place);
    vec2 from = place + slopeAt(place + slope * Focus) * Focus;

    vec3 bend = vec3(0.0);  // second derivatives: xx, yy, xy
    for (int i = 0; i < 9; i++)
    {
        vec2 wave = waves[i].xy;
        bend -= vec3(wave.x * wave.x, wave.y * wave.y, wave.x * wave.y)
            * (waves[i].z * sin(dot(wave, from) * Tau + time * waves[i].w + float(i) * 1.7));
    }
    bend *= Focus * Tau;
    float area = abs((1.0 - bend.x) * (1.0 - bend.y) - bend.z * bend.z);
    // Where much light is gathered it is held back, or the net would be drawn with a broad white brush.
    result = vec4(0.35 / (area + 0.35), slope * 0.08 + 0.5, 1.0);
}
