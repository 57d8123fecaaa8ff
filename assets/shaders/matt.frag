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
    // From the sides that the surface faces most; where two are alike they mix, or their border would show as a line.
    vec3 at = place * textureFrame.x;
    vec3 sides = abs(facing);
    sides = max(sides - (max(max(sides.x, sides.y), sides.z) - 0.2), 0.0);
    color *= (texture(picture, at.zy) * sides.x + texture(picture, at.xz) * sides.y + texture(picture, at.xy) * sides.z) / (sides.x + sides.y + sides.z);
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
