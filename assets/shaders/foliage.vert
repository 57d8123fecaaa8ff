#version 330
// Leaves and grass in open air. They cover each other many times over, so all but their picture is reckoned at the corners.

#include "sea.glsl"
#include "placement.glsl"
#include "between.glsl"
#include "net.glsl"

uniform vec4 materialColor;
uniform vec4 finish;        // glow, gloss, cut-off
uniform sampler2D backdrop;
uniform vec3 shadowFrame;   // scale and offset from the map to the pixels of the shadows
uniform sampler2D shadows;

out vec4 shownAndNear;      // as a screen shows it, like the picture
out vec3 haze;
// Its last two parts are mostly the same everywhere, but a renderer that runs on the processor takes longer to look up a uniform.
out vec4 onPicture;         // place, cut-off, how bright wood is beside leaves

void main()
{
    vec3 place = placeOf(vec4(position, 1.0));
#ifndef WOOD
    // Right before the eye a tuft of grass would be as large as a tree: it sinks into the ground there.
    vec2 aside = vec2(worldX.w, worldZ.w) - eye.xz;
    place.y -= 1.2 * clamp(2.0 + worldY.w - place.y, 0.0, 1.0) * clamp(2.0 - 0.8 * dot(aside, aside), 0.0, 1.0);
#endif
    // However straight it stands, on a slope it has the slope's light, or it would shine on dark ground.
    vec3 right = vec3(worldX.x, worldY.x, worldZ.x), front = vec3(worldX.z, worldY.z, worldZ.z);
    vec3 outwards = normalize(right * normal.x + cross(front, right) * (normal.y * inversesqrt(dot(right, right))) + front * normal.z);
    float shaded = shadeAt(place);
    float through = 1.0 - shaded + shaded * netAt(causticPlace(place));

    // Seen against the sun, leaves are brighter and more yellow than from its side.
    float against = max(dot(normalize(eye - place), sunDirection), 0.0);
    against *= against;
    // Feet have the ground's light and tips their own, or each tuft would be seen to stick in the ground.
    float high = clamp((place.y - worldY.w) * 0.7, 0.0, 1.0);
    float tip = min(high * 5.0, 1.0), slant = -dot(outwards, sunDirection);
    vec3 sun = sunColor * (max(mix(slant, 0.3 + 0.7 * slant, tip), 0.0) + vec3(1.5, 1.3, 0.35) * (against * against * tip));
    vec3 open = (sunColor + 0.25) * underTrees(shaded);
    // What grows on the ground has its light and its colour, or one would see where the one ends and the other begins.
    vec3 around = mix(lightFromBelow, lightFromAbove, outwards.y * 0.5 + 0.5) * open;
#ifdef TEXTURED
    // What comes through the leaves above: without it, crowns in the shade would be black before the sky.
    around += sunColor * vec3(0.07, 0.14, 0.08) * (high * (0.5 + 0.6 * shaded));
#endif

    // Whoever stands in the grass darkens it as the ground.
    vec2 pixel = floor(place.xz * shadowFrame.x + shadowFrame.yz) + 0.5;
    float low = clamp(1.4 - (place.y - worldY.w) * 1.6, 0.0, 1.0);
    float under = mix(1.0, textureLod(shadows, pixel / 256.0, 0.0).r, low);
    around *= 0.6 + 0.4 * under;
    sun *= under;

    float near = nearness(place);
    vec3 turf = mix(turfAt(place, 1.0), vec3(1.0), high);
    shownAndNear = vec4(color.rgb * materialColor.rgb * sqrt((around + sun * (through * color.a)) * turf), near);
    onPicture = vec4(textureCoordinate, finish.z, 1.0);
#ifdef WOOD
    // The sun lights it from this side only: none shines through.
    float onWood = max(-dot(normalize(outwards.xz), sunDirection.xz), 0.0) * through;
    float wood = mix(lightFromBelow.g, lightFromAbove.g, 0.5) * open.g + sunColor.g * onWood;
    onPicture.w = sqrt(wood / (around.g + sun.g * through * color.a));
#endif
    gl_Position = viewProjection * vec4(place, 1.0);
    haze = textureLod(backdrop, gl_Position.xy / max(gl_Position.w, 0.01) * 0.5 + 0.5, 0.0).rgb * (1.0 - near);
}
