#version 330
// The open water in every direction, with the light that falls through it. Drawn small: whatever dissolves in the
// distance dissolves in this. In air it is the sky without its clouds.

in vec2 place;

uniform vec3 lineOfSight;
uniform vec3 toRight;
uniform vec3 toTop;
uniform vec3 shallowColor;
uniform vec3 horizonColor;
uniform vec3 deepColor;
uniform float shafts;

#include "sea.glsl"
#include "between.glsl"
#include "net.glsl"

out vec4 result;

void main()
{
    vec3 way = normalize(lineOfSight + toRight * (place.x * 2.0 - 1.0) + toTop * (place.y * 2.0 - 1.0));
    float up = way.y;
#ifdef AIR
    vec3 color = mix(horizonColor, shallowColor, smoothstep(0.02, 0.6, up));
    color = mix(color, deepColor, smoothstep(0.0, -0.3, up));
    float sun = max(-dot(way, sunDirection), 0.0);
    float glow = sun * sun * sun;
    color += vec3(1.0, 0.82, 0.5) * (glow * glow * 0.2 + pow(glow, 12.0) * 0.3);
#else
    vec3 color = mix(horizonColor, deepColor, smoothstep(0.05, -0.75, up));
    color = mix(color, shallowColor, smoothstep(0.0, 0.95, up) * 0.85);

    float sun = max(-dot(way, sunDirection), 0.0);
    float glow = sun * sun;
    glow *= glow;
    color += shallowColor * (glow * sun * sun * 0.22 + glow * glow * glow * glow * 0.35);

    // Shafts: how much sunlight the waves gather along the line of sight.
    float gathered = 0.0;
    vec3 at = eye + way * 3.0;
    float weight = 1.5;
    for (int i = 0; i < 9; i++)
    {
        float depth = sea.x - at.y;
        vec2 tile = (at.xz + sunDirection.xz * (depth / sunDirection.y)) * 0.045;
        gathered += (netAt(tile) - 0.25) * weight * step(0.0, depth);
        weight *= 0.86;
        at += way * 4.0;
    }
    color += (shallowColor * 0.5 + 0.2) * (gathered * shafts * (0.35 + 0.65 * sun) * 0.3);
#endif
    result = vec4(color, 1.0);
}
