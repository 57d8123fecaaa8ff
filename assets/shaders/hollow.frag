#version 330
// The rock around the eye, as if it stood in a hollow there.

#include "sea.glsl"
#include "lamps.glsl"

uniform vec3 lineOfSight;
uniform vec3 toRight;
uniform vec3 toTop;
uniform sampler2D picture;
uniform float tiles;        // of the picture, per metre
uniform vec2 shift;         // of the picture, along a wall and up
uniform vec3 tone;

in vec2 place;

out vec4 result;

void main()
{
    vec3 way = normalize(lineOfSight + toRight * (place.x * 2.0 - 1.0) + toTop * (place.y * 2.0 - 1.0));
    vec3 wall = (eye + way * 2.5) * tiles + shift.xyx;
    vec3 sides = way * way;
    sides *= sides;
    sides /= sides.x + sides.y + sides.z;
    vec3 look = texture(picture, wall.zy).rgb * sides.x + texture(picture, wall.xz).rgb * sides.y + texture(picture, wall.xy).rgb * sides.z;
    vec3 around = mix(lightFromBelow, lightFromAbove, way.y * 0.5 + 0.5) * (sunlight(daylight(eye)) + 0.25) + lamplightOn(eye, -way);
    vec3 light = tone * tone * look * look * around;
    result = vec4(screened(light), 1.0);
}
