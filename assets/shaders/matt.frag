#version 330

in vec4 aroundAndNear;
in vec4 straightAndOpacity;
in vec4 textureAndCaustic;
#ifdef PROJECTED
in vec3 place;
in vec3 facing;
#endif

#include "sea.glsl"
#include "veil.glsl"

uniform vec4 textureFrame;  // scale, offset
uniform vec4 finish;        // glow, gloss, cut-off
uniform sampler2D picture;
uniform sampler2D caustics;

out vec4 result;

void main()
{
#if defined(AIR) && (defined(BLEND_OPAQUE) || defined(BLEND_CUTOUT))
    float shaded = straightAndOpacity.a;
    vec4 color = vec4(1.0);
#else
    float shaded = causticScale.y;
    vec4 color = vec4(vec3(1.0), straightAndOpacity.a);
#endif
#ifdef PROJECTED
    // One look from the side that the surface faces most: three, mixed, would cost as much as all the rest.
    vec3 at = place * textureFrame.x;
    // Its border winds, so that it does not show as a line.
    vec3 sides = abs(facing) + vec3(0.12, -0.12, 0.0) * sin((at.x + at.y + at.z) * 13.0);
    color *= texture(picture, sides.y > max(sides.x, sides.z) ? at.xz : sides.x > sides.z ? at.zy : at.xy);
#elif defined(TEXTURED)
    color *= texture(picture, textureAndCaustic.xy);
#endif
#ifdef BLEND_CUTOUT
    if (color.a < finish.z) { discard; }
#endif
    float net = texture(caustics, textureAndCaustic.zw).r;
    vec3 light = aroundAndNear.rgb + straightAndOpacity.rgb * (1.0 - shaded + shaded * net);
    result = veiled(screened(color.rgb * color.rgb * light), color.a, clarity(aroundAndNear.w));
}
