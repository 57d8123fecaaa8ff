#version 330
// Meshes of all kinds: stones, plants, animals.

layout(location = 0) in vec3 position;
layout(location = 1) in vec2 textureCoordinate;
layout(location = 2) in vec3 normal;
layout(location = 3) in vec4 color;
#ifdef SKINNED
layout(location = 4) in vec4 bones;
layout(location = 5) in vec4 weights;
uniform vec4 bonePoses[BONES * 3];  // rows, as below
#endif
// The rows of the matrix from the mesh into the world, one set for each copy.
layout(location = 6) in vec4 worldX;
layout(location = 7) in vec4 worldY;
layout(location = 8) in vec4 worldZ;

#include "sea.glsl"

uniform vec4 materialColor;
uniform vec4 textureFrame;  // scale, offset
uniform float sway;
uniform vec4 lampPlace[4];  // place and 1 / range
uniform vec3 lampColor[4];
uniform int lampCount;

// Packed, since each of these costs time for every triangle.
out vec4 facingAndNear;
out vec4 placeAndDay;
out vec4 tint;
out vec4 textureAndCaustic;
#ifdef LAMPS
out vec3 lamplight;
#endif

void main()
{
    vec4 shape = vec4(position, 1.0);
    vec3 outwards = normal;
#ifdef SKINNED
    ivec4 first = ivec4(bones) * 3;
    vec4 share = weights / dot(weights, vec4(1.0));
    vec4 poseX = bonePoses[first.x] * share.x + bonePoses[first.y] * share.y + bonePoses[first.z] * share.z + bonePoses[first.w] * share.w;
    vec4 poseY = bonePoses[first.x + 1] * share.x + bonePoses[first.y + 1] * share.y + bonePoses[first.z + 1] * share.z + bonePoses[first.w + 1] * share.w;
    vec4 poseZ = bonePoses[first.x + 2] * share.x + bonePoses[first.y + 2] * share.y + bonePoses[first.z + 2] * share.z + bonePoses[first.w + 2] * share.w;
    shape = vec4(dot(poseX, shape), dot(poseY, shape), dot(poseZ, shape), 1.0);
    outwards = vec3(dot(poseX.xyz, outwards), dot(poseY.xyz, outwards), dot(poseZ.xyz, outwards));
#endif
    vec3 root = vec3(worldX.w, worldY.w, worldZ.w);
    vec3 place = vec3(dot(worldX, shape), dot(worldY, shape), dot(worldZ, shape));
    outwards = vec3(dot(worldX.xyz, outwards), dot(worldY.xyz, outwards), dot(worldZ.xyz, outwards));

    float height = max(place.y - root.y, 0.0);
    vec2 current = vec2(sin(time * 0.9 + root.x * 0.35 + root.z * 0.2 + height * 0.6), sin(time * 0.7 + root.z * 0.4 + height * 0.5));
    place.xz += (current + vec2(0.6, 0.25)) * (sway * height * sqrt(height));

    facingAndNear = vec4(outwards, nearness(place));
    placeAndDay = vec4(place, daylight(place));
    tint = color * materialColor;
    textureAndCaustic = vec4(textureCoordinate * textureFrame.xy + textureFrame.zw, causticPlace(place));

#ifdef LAMPS
    lamplight = vec3(0.0);
    for (int i = 0; i < lampCount; i++)
    {
        vec3 way = lampPlace[i].xyz - place;
        float far = length(way) + 0.001;
        float reach = max(1.0 - far * lampPlace[i].w, 0.0);
        lamplight += lampColor[i] * (reach * reach * (0.4 + 0.6 * max(dot(normalize(outwards), way / far), 0.0)));
    }
#endif
    gl_Position = viewProjection * vec4(place, 1.0);
}
