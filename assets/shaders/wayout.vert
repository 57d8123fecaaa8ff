#version 330
// The skin of the rocks around the eye.

#include "sea.glsl"
#include "placement.glsl"

out float depth;

void main()
{
    gl_Position = viewProjection * vec4(placeOf(vec4(position, 1.0)), 1.0);
    // It counts however near it is: where it were clipped, there would be no way out.
    depth = gl_Position.z;
    gl_Position.z = 0.0;
}
