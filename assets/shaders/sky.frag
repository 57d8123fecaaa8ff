#version 330
// What nothing covers: the sky, with the clouds before it and the hills at its rim.

in vec2 place;

uniform vec3 lineOfSight;
uniform vec3 toRight;
uniform vec3 toTop;
uniform sampler2D sky;
uniform sampler2D backdrop;

#include "sea.glsl"

out vec4 result;

void main()
{
    vec3 way = normalize(lineOfSight + toRight * (place.x * 2.0 - 1.0) + toTop * (place.y * 2.0 - 1.0));
    vec2 onDome = way.xz / (1.0 + max(way.y, 0.0)) * 0.5;
    vec4 clouds = texture(sky, onDome + 0.5);
    vec3 color = texture(backdrop, place).rgb;
    float sun = max(-dot(way, sunDirection), 0.0);
    color += vec3(1.0, 0.9, 0.7) * smoothstep(0.9993, 0.9997, sun);
    result = vec4(mix(color, clouds.rgb, clouds.a), 1.0);
}
