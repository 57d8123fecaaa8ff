#version 330
// The skin of the rocks around the eye.

#include "sea.glsl"
#include "placement.glsl"

out vec3 place;
out float depth;

void main()
{
    place = placeOf(vec4(position, 1.0));
    gl_Position = viewProjection * vec4(place, 1.0);
    // It counts however near it is: where it were clipped, there would be no way out.
    depth = gl_Position.z;
    gl_Position.z = 0.0;
}
