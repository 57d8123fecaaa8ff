#version 330

in vec4 aroundAndNear;
in vec4 straightAndOpacity;
in vec4 textureAndCaustic;
#ifdef BLEND_FADE
in vec3 glint;
#endif
#ifdef PROJECTED
in vec3 onPicture;
in vec3 facing;
#endif

#include "sea.glsl"
#include "between.glsl"
#include "net.glsl"
#define WATER_FROM_CORNERS
#include "fog.glsl"

uniform vec4 finish;        // glow, gloss, cut-off
uniform sampler2D picture;
#ifdef FADED
#include "window.glsl"
uniform vec4 cutAway;       // how far from the eye rock gives way, how wide the window is, how far off whom it shows; 1 for what is left beside it
uniform float inRock;
#endif

out vec4 result;

// Mostly one of a picture's smaller copies is enough: two are mixed only around the border between them.
float copyFor(float size)
{
    return floor(size) + clamp((fract(size) - 0.5) * 8.0 + 0.5, 0.0, 1.0);
}

void main()
{
    vec4 color = vec4(vec3(1.0), straightAndOpacity.a);
#ifdef FADED
    // It dissolves towards whom it hides. What is left there comes later than all that it shows. From within, the nearest is gone
    // altogether, and the folds behind it are before whom they hide.
    float far = 1.0 / gl_FragCoord.w;
    float aside = besideWindow() - cutAway.y;
    // A wall right beside them stays: behind it would be the dark ground below the rock, as a black hole.
    float folds = mix(cutAway.x, cutAway.z - 5.0 * clamp(aside, 0.0, 0.15), inRock);
    vec2 beyond = clamp((far - vec2(cutAway.x, folds)) * 1.5 + 1.0, 0.0, 1.0);
    // Right before the eye it would fill the picture around the window.
    float wider = mix(smoothstep(0.6, 1.0, cutAway.x / max(cutAway.z, 0.1)) * clamp(1.4 - far, 0.0, 1.0) * 0.9, 0.15, inRock);
    float beside = smoothstep(0.0, 0.15, aside - wider);
    float left = min(max(beyond.x, beside * (1.0 - inRock)), max(beyond.y, beside));
    if ((left < 1.0) != (cutAway.w > 0.0)) { discard; }
#endif
#ifdef PROJECTED
    // From the two sides that the surface faces most; where they are alike they mix, or their border would show as a line.
    vec3 right = dFdx(onPicture), up = dFdy(onPicture);
    // Where only its rounded shape faces a side, the picture would be drawn out into streaks.
    vec3 flatWay = cross(right, up);
    float area = dot(flatWay, flatWay);
    vec3 sides = abs(facing) * min(abs(flatWay) * (2.5 * inversesqrt(area)), 1.0);
    float most = max(max(sides.x, sides.y), sides.z);
    float least = min(min(sides.x, sides.y), sides.z);
    vec2 first = most == sides.y ? onPicture.xz : most == sides.x ? onPicture.zy : onPicture.xy;
    vec2 second = least == sides.y ? (most == sides.x ? onPicture.xy : onPicture.zy)
        : least == sides.x ? (most == sides.y ? onPicture.xy : onPicture.xz) : (most == sides.y ? onPicture.zy : onPicture.xz);
    // The second one has no share where the third could take its place.
    float rest = max(most - 0.2, least);
    float share = max(sides.x + sides.y + sides.z - most - least - rest, 0.0);
    // Neighbours may look from other sides, so that the distance between their looks does not tell how small all is seen.
    float wide = max(dot(right, right), dot(up, up));
    float size = log2(max(area, wide * wide * 0.1)) * 0.25 + textureAndCaustic.y;
    // At arm's length, where a dot of the picture covers several pixels, the rock shows its grain.
    vec2 grain = first * 5.3;
    float near = clamp(-0.1 - size, 0.0, 1.0);
    float grainSize = copyFor(size + 2.4);
    size = copyFor(size);
    // A renderer that runs on the processor skips nothing but the rounds of a loop, and most of a rock needs only the first.
    float other = share / (share + most - rest + 0.001);
    float part = 1.0 - other;
    int looks = other > 0.0 ? 2 : 1;
    vec3 look = vec3(0.0);
    // What lies level shows no beds.
    bool isLevel = most == sides.y;
    do
    {
        vec4 side = textureLod(picture, first, size);
        look += (isLevel ? side.aaa : side.rgb) * part;
        isLevel = !isLevel && least != sides.y;
        first = second;
        part = other;
    } while (--looks > 0);
    for (int i = near > 0.0 ? 1 : 0; i > 0; i--)
    {
        look *= 1.0 + near * 0.8 * (textureLod(picture, grain, grainSize).a / textureAndCaustic.x - 1.0);
    }
    color.rgb *= look;
#elif defined(TEXTURED)
    color *= texture(picture, textureAndCaustic.xy);
#endif
#ifdef BLEND_CUTOUT
    if (color.a < finish.z) { discard; }
#endif
    float net = netAt(textureAndCaustic.zw);
#if defined(PROJECTED) && !defined(AIR)
    // On the steep side of a rounded edge its threads would be scratches.
    net = mix(0.25, net, clamp(abs(flatWay.y) * inversesqrt(area) * 3.0 - 1.0, 0.0, 1.0));
#endif
    vec3 light = aroundAndNear.rgb + straightAndOpacity.rgb * net;
    light *= color.rgb * color.rgb;
#ifdef BLEND_FADE
    light += glint * (0.4 + net);
#endif
    result = fogged(screened(light), color.a, clarity(aroundAndNear.w));
#ifdef FADED
    result *= left;
#endif
}
