#version 330
// Level water: what lies below shows through it, and the flatter one looks, the more of the sky and the trees it throws back.

in vec4 aroundAndNear;
in vec4 straightAndOpacity;
in vec4 textureAndCaustic;
in vec3 glint;
in vec4 placeAndCalm;

#include "sea.glsl"
#include "between.glsl"
#include "net.glsl"
#define WATER_FROM_CORNERS
#include "fog.glsl"

uniform sampler2D picture;
uniform sampler2D mirror;
uniform vec3 shore;         // the middle of the place that the mirror was painted for, and how far what it shows stands from there

out vec4 result;

void main()
{
    vec3 ripple = texture(picture, textureAndCaustic.xy).rgb;
    vec2 slope = ripple.xy * 2.0 - 1.0;
    float calm = placeAndCalm.w;
    float net = mix(0.34, netAt(textureAndCaustic.zw), calm);
    vec3 light = aroundAndNear.rgb + straightAndOpacity.rgb * net;
    // Where it falls it parts into white strands, between which one sees what is behind it, and throws nothing back.
    float strand = clamp(ripple.z * 7.0 - 6.0, 0.0, 1.0);
    strand *= strand;
    light *= ripple.z * ripple.z * mix(mix(vec3(0.34, 0.58, 0.64), vec3(1.3), strand), vec3(0.84, 0.98, 1.03), calm);
    light += glint * ((0.4 + net) * calm);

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
    float level = 1.0 - clamp(toEye.y + dot(slope, toEye.xz) * 0.2, 0.0, 1.0);
    float thrown = level * level;
    thrown *= thrown;
    thrown = (0.06 + 0.84 * thrown) * calm * clamp(straightAndOpacity.a * 2.5, 0.0, 1.0);
    vec3 around = texture(mirror, back.xy / (length(back) + back.z) * 0.5 + 0.5).rgb;

    float through = min(straightAndOpacity.a * mix(0.2 + 1.3 * strand, 1.0, calm), 1.0) * (1.0 - thrown);
    float share = through + thrown;
    result = fogged((screened(light) * through + around * thrown) / max(share, 0.001), share, clarity(aroundAndNear.w));
}
