#version 330
// Level water: what lies below shows through it, and the flatter one looks, the more of the sky and the trees it throws back.

in vec4 aroundAndNear;
in vec4 straightAndOpacity;
in vec4 textureAndCaustic;
in vec4 placeAndCalm;

#include "sea.glsl"
#define WATER_FROM_CORNERS
#include "fog.glsl"

uniform sampler2D picture;
uniform sampler2D mirror;
uniform sampler2D bed;
uniform vec3 shore;         // the middle of the place that the mirror was painted for, and how far what it shows stands from there

out vec4 result;

const float BedScale = 0.7;     // pictures a metre

void main()
{
    vec3 ripple = texture(picture, textureAndCaustic.xy).rgb;
    vec2 slope = ripple.xy * 2.0 - 1.0;
    float calm = placeAndCalm.w;
    // Ripples spread the light: no leaf's edge is left in it.
    const float net = 0.34;
    vec3 light = aroundAndNear.rgb + straightAndOpacity.rgb * net;
    // Where it falls it parts into white strands, between which one sees what is behind it, and throws nothing back.
    float strand = clamp(ripple.z * 7.0 - 6.0, 0.0, 1.0);
    strand *= strand;
    light *= ripple.z * ripple.z * mix(mix(vec3(0.34, 0.58, 0.64), vec3(1.3), strand), vec3(0.84, 0.98, 1.03), calm);

    vec3 toEye = eye - placeAndCalm.xyz;
    float away = length(toEye);
    toEye /= away;
    // From close by each ripple is so large that it would smear the trees into swirls.
    vec2 way = slope * min(0.02 * away, 0.2) - toEye.xz;
    // What is thrown back stands around the water, not at the end of the world: each tree above its own picture.
    vec2 here = placeAndCalm.xz - shore.xy;
    float along = dot(here, way), wide = dot(way, way), far = dot(here, here);
    float toTrees = (sqrt(along * along + wide * (max(shore.z * shore.z, far * 1.2) - far)) - along) / wide;
    vec3 back = vec3(here + way * toTrees, (toEye.y + 0.02) * toTrees);
    float tilt = dot(slope, toEye.xz);
    float level = 1.0 - clamp(toEye.y + tilt * 0.8, 0.0, 1.0);
    float thrown = level * level;
    thrown *= thrown;
    thrown = (0.05 + 0.8 * thrown) * calm * clamp(straightAndOpacity.a * 2.5, 0.0, 1.0);
    vec3 around = texture(mirror, back.xy / (length(back) + back.z) * 0.5 + 0.5).rgb;
    // Here and there a ripple shows the bright sky.
    float glitter = clamp(-tilt * 7.0 - 1.0, 0.0, 1.0) * calm * clamp(straightAndOpacity.a * 2.5, 0.0, 1.0);
    around = mix(around, vec3(0.86, 0.95, 0.97), glitter);
    thrown = max(thrown, 0.7 * glitter);

    // Where it is shallow one sees stones. What is deeper, and what is white, hides them.
    float murk = clamp(straightAndOpacity.a * 1.6 - 0.5 + min(away * 0.06 - 0.24, 0.4), 0.0, 1.0);
    vec2 under = placeAndCalm.xz - toEye.xz * straightAndOpacity.a + slope * 0.05;
    vec3 stones = texture(bed, under * BedScale).rgb;
    vec3 below = aroundAndNear.rgb + straightAndOpacity.rgb * net;
    // Less of the water's colour is between the eye and them.
    below = mix(below, vec3(1.05, 1.0, 0.88) * below.g, 0.6) * stones * stones * (2.4 * ripple.z * ripple.z);
    // Along the bank they are wet, and in its shade.
    below *= clamp(straightAndOpacity.a * 4.0 + 0.2, 0.0, 1.0);
    light = mix(light, mix(below, light * (0.4 + 0.6 * straightAndOpacity.a), murk), calm);

    float edge = clamp(straightAndOpacity.a * 16.0 + stones.g * 1.5 - 1.0, 0.0, 1.0);
    float through = mix(min(straightAndOpacity.a * (0.2 + 1.3 * strand), 1.0), edge, calm) * (1.0 - thrown);
    float share = through + thrown;
    result = fogged((screened(light) * through + around * thrown) / max(share, 0.001), share, clarity(aroundAndNear.w));
}
