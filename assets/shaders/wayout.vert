#version 330
// The skin of the rock that the eye is in, as one sees it from within.

#include "sea.glsl"
#include "placement.glsl"

uniform vec3 subject;

out float facing;
out float depth;

void main()
{
    vec3 place = placeOf(vec4(position, 1.0));
    facing = dot(normalize(wayOf(normal)), normalize(subject - place));
    gl_Position = viewProjection * vec4(place, 1.0);
    // It is seen however near it is: where it were clipped, there would be no way out.
    depth = gl_Position.z;
    gl_Position.z = 0.0;
}
