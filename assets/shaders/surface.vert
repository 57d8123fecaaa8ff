#version 330
// Animals, and what has no shade.

#include "sea.glsl"
#include "placement.glsl"
#include "lamps.glsl"

#ifdef SKINNED
layout(location = 4) in vec4 bones;
layout(location = 5) in vec4 weights;
uniform vec4 bonePoses[BONES * 3];  // rows, as of the matrix into the world
#endif

uniform vec4 materialColor;
uniform vec4 textureFrame;  // scale, offset

// Packed, since each of these costs time for every triangle.
out vec4 facingAndNear;
out vec4 placeAndDay;
out vec4 tint;
out vec4 textureAndCaustic;
#ifdef LAMPS
out vec3 lamplight;
#endif
#ifdef WATER_FROM_CORNERS
uniform sampler2D backdrop;
out vec3 water;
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
    vec3 place = placeOf(shape);
    outwards = wayOf(outwards);
    facingAndNear = vec4(outwards, nearness(place));
#ifdef AIR
    placeAndDay = vec4(place, shadeAt(place));
#else
    placeAndDay = vec4(place, daylight(place));
#endif
    tint = color * materialColor;
#if defined(AIR) && defined(BLEND_ADD) && !defined(TEXTURED)
    // A sheet of light seen along itself would stand before the eye as a hard edge. So would one that passes the eye so closely
    // that the picture cuts it: it is gone by then.
    float aside = abs(dot(normalize(outwards), eye - place));
    tint.a *= aside / distance(eye, place) * clamp(aside - 0.35, 0.0, 1.0);
#endif
    textureAndCaustic = vec4(textureCoordinate * textureFrame.xy + textureFrame.zw, causticPlace(place));
#ifdef LAMPS
    lamplight = lamplightOn(place, normalize(outwards));
#endif
    gl_Position = viewProjection * vec4(place, 1.0);
#ifdef WATER_FROM_CORNERS
    water = textureLod(backdrop, gl_Position.xy / max(gl_Position.w, 0.01) * 0.5 + 0.5, 0.0).rgb;
#endif
}
