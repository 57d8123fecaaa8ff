#version 330
// The seabed: up to four kinds of ground, whose grain stands in the four parts of one picture.

in vec4 layers;
in vec4 grainAndCaustic;
in vec4 aroundAndNear;
in vec4 straightAndNet;
in vec2 shadowPlace;
in vec3 water;
flat in mat3x4 layerPaint;

#include "sea.glsl"
#include "between.glsl"
#include "net.glsl"

uniform sampler2D grain;
uniform sampler2D shadows;

out vec4 result;

// What the net comes to where all its threads are seen as one.
#ifdef AIR
const float Even = 0.34;
#else
const float Even = 0.25;
#endif

void main()
{
    // Where two layers meet, the lighter grain of each shows first.
#ifdef AIR
    // Seen flat, the picture would choose its copy for the farther way and be a blur long before one cannot tell blades.
    vec4 relief = texture(grain, grainAndCaustic.xy, -0.7);
#else
    vec4 relief = texture(grain, grainAndCaustic.xy);
#endif
    vec4 share = layers * relief;
    float light = dot(share, vec4(1.0));
    // Leaves lie on grass, moss grows over earth and pebbles stick out of the sand: no mud between them.
    vec4 most = share * share;
#ifdef AIR
    most *= most;
#endif
    share = most * (light / dot(most, vec4(1.0)));
    vec3 paint = share * layerPaint * (1.2 + light * 1.5);

    // Seen so flat that the net is finer than a pixel, it melts into even light instead of flickering.
    vec2 step = fwidth(grainAndCaustic.zw);
    float net = mix(netAt(grainAndCaustic.zw), Even, clamp((step.x + step.y) * 14.0 - 0.4, 0.0, 1.0));
    float under = between(shadows, shadowPlace, 256.0);
#ifdef AIR
    // The sky is bright: wet earth under a large animal would be a black hole.
    vec3 around = aroundAndNear.rgb * (0.7 + 0.3 * under);
    float shaded = straightAndNet.w;
#else
    vec3 around = aroundAndNear.rgb * (0.5 + 0.5 * under);
    float shaded = causticScale.y;
#endif
    vec3 lit = paint * (around + straightAndNet.rgb * (under * (1.0 - (1.0 - Even) * shaded + straightAndNet.w * (net - Even))));

    vec3 clear = clarity(aroundAndNear.w);
    result = vec4(water + (screened(lit) - water) * clear, 1.0);
}
