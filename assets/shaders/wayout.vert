#version 330
// The skin of the rock that the eye is in, as one sees it from within.

#include "sea.glsl"
#include "placement.glsl"

uniform vec3 subject;

out float facing;

void main()
{
    vec3 place = placeOf(vec4(position, 1.0));
    facing = dot(normalize(wayOf(normal)), normalize(subject - place));
    gl_Position = viewProjection * vec4(place, 1.0);
    // Close by as if it were half as far away: plants and stones that reach into the rock before it keep their colours.
    gl_Position.z = max(gl_Position.z - 0.4 * clamp(2.0 - gl_Position.w / 6.0, 0.0, 1.0), -gl_Position.w);
}
