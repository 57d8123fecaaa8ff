#version 330
// The surface of the sea, as far as the eye can see it from below.

#include "sea.glsl"

out vec3 place;

const vec2 corners[6] = vec2[](vec2(-1, -1), vec2(1, -1), vec2(1, 1), vec2(-1, -1), vec2(1, 1), vec2(-1, 1));

void main()
{
    vec2 ground = eye.xz + corners[gl_VertexID] * (sea.y + 1.0 / sea.z);
    place = vec3(ground.x, sea.x, ground.y);
    gl_Position = viewProjection * vec4(place, 1.0);
}
