#version 330

layout(location = 0) in vec4 middleAndSide;
layout(location = 1) in vec3 lengthAndDarkness;

uniform vec4 frame;         // scale and offset from the ground to the map, metres that a pixel's neighbours reach

out vec2 place;
out vec2 onMap;             // -1..1
out float darkness;

const vec2 corners[6] = vec2[](vec2(-1, -1), vec2(1, -1), vec2(1, 1), vec2(-1, -1), vec2(1, 1), vec2(-1, 1));

void main()
{
    // A little larger than the spot, or pixels beside it would not learn of their neighbours in it.
    place = corners[gl_VertexID] * (1.0 + frame.w / vec2(length(middleAndSide.zw), length(lengthAndDarkness.xy)));
    darkness = lengthAndDarkness.z;
    vec2 ground = middleAndSide.xy + middleAndSide.zw * place.x + lengthAndDarkness.xy * place.y;
    onMap = (ground * frame.x + frame.yz) * 2.0 - 1.0;
    gl_Position = vec4(onMap, 0.0, 1.0);
}
