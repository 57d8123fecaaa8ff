#version 330

layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 cover;            // share of each layer
layout(location = 3) in vec4 tintAndOpenness; // what colours the ground; how much of the light from around reaches into hollows

#include "sea.glsl"

uniform vec3 corner;
uniform float tileSize;
uniform vec3 layerColors[4];
uniform sampler2D backdrop;
uniform vec3 shadowFrame;   // scale and offset from the map to the pixels of the shadows

out vec4 layers;
out vec4 grainAndCaustic;
out vec4 aroundAndNear;     // light from all sides
out vec4 straightAndNet;    // light from the sun; the share of it that waves or leaves spread
out vec2 shadowPlace;
out vec3 water;             // what hides it
// Handed on, for a renderer that runs on the processor looks up each part of a uniform anew for every few pixels.
flat out mat3x4 layerPaint;

void main()
{
    vec3 place = position + corner;
    vec3 day = sunlight(daylight(place));
    layers = cover;
    layerPaint = transpose(mat4x3(layerColors[0], layerColors[1], layerColors[2], layerColors[3]));
    grainAndCaustic = vec4(place.xz / tileSize, causticPlace(place));
    // The light has the ground's tint already, which spares each pixel to reckon with it.
    vec3 tint = tintAndOpenness.rgb;
#ifdef AIR
    // Bare earth keeps its own.
    tint *= mix(turfAt(place, 0.0), vec3(1.0), cover.z);
#endif
    aroundAndNear = vec4(mix(lightFromBelow, lightFromAbove, normal.y * 0.5 + 0.5) * (day + 0.25) * tint * (tintAndOpenness.a * 1.25), nearness(place));
#ifdef AIR
    float net = shadeAt(place);
    aroundAndNear.rgb *= underTrees(net);
#else
    // Now here and now there the sea is calm.
    vec2 calm = sin(place.xz * vec2(0.19, 0.23) + place.zx * vec2(0.09, -0.07) + time * vec2(0.21, -0.17));
    float net = causticScale.y * (0.62 + 0.38 * calm.x * calm.y);
#endif
    straightAndNet = vec4(day * tint * max(-dot(normal, sunDirection), 0.0), net);
    shadowPlace = place.xz * shadowFrame.x + shadowFrame.yz;
    gl_Position = viewProjection * vec4(place, 1.0);

    // The open water changes so slowly over the picture that looking it up for each corner will do.
    water = textureLod(backdrop, gl_Position.xy / max(gl_Position.w, 0.01) * 0.5 + 0.5, 0.0).rgb;
}
