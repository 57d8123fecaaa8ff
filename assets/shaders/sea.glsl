// What every surface in the water shares. Light is reckoned in linear values; the backdrop and the finished picture hold
// square roots of them, as a screen shows them.

uniform mat4 viewProjection;
uniform vec3 eye;
uniform float time;

uniform vec3 sunDirection;  // the way the light goes
uniform vec3 sunColor;
uniform vec3 lightFromAbove;
uniform vec3 lightFromBelow;

uniform vec4 sea;           // surface height, fog start, 1 / fog length, share of light lost per metre of depth
uniform vec2 causticScale;  // tiles per metre, strength
#ifdef AIR
uniform sampler2D shade;    // of the trees: how much of the sun they take, up to which height; how lush the grass is; how dark the ground is
uniform vec4 shadeFrame;    // scale and offset from the map to it, greatest height
#endif

// 1 for what is before the eye, 0 for what the water hides.
float nearness(vec3 place)
{
    return 1.0 - clamp((distance(place, eye) - sea.y) * sea.z, 0.0, 1.0);
}

// The share of each colour that reaches the eye: in water red is lost first.
vec3 clarity(float near)
{
#ifdef AIR
    return vec3(near);
#else
    return near * vec3(near * near, near * 0.8 + 0.2, near * 0.6 + 0.4);
#endif
}

#ifdef AIR
// The share of the sun that the trees around keep off a place.
float shadeAt(vec3 place)
{
    vec2 crowns = textureLod(shade, place.xz * shadeFrame.x + shadeFrame.yz, 0.0).rg;
    return crowns.r * clamp((crowns.g * shadeFrame.w - place.y) * 0.4 + 0.5, 0.0, 1.0);
}

// No patch of the forest's floor is as green as the next, and what grows there has the colour of its patch.
// Its gloom, too: the ground is darker than a meadow where it is wet, covered with leaves or close to a trunk.
vec3 turfAt(vec3 place, float gloom)
{
    vec2 green = textureLod(shade, place.xz * shadeFrame.x + shadeFrame.yz, 0.0).ba;
    return mix(vec3(1.3, 1.26, 0.8), vec3(0.4, 0.62, 0.54), green.x) * (1.0 - gloom * green.y);
}

// What is left of the light from all around under trees: less, and greener.
vec3 underTrees(float shaded)
{
    return 1.0 - shaded * vec3(0.5, 0.36, 0.5);
}
#endif

// How much of the sun's light is left at a place. The long swell above lets more through here than there.
float daylight(vec3 place)
{
#ifdef AIR
    return 1.0;
#endif
    vec2 swell = sin(place.xz * vec2(0.11, 0.083) + place.zx * 0.04 + time * vec2(0.13, 0.1));
    return exp(min(place.y - sea.x, 0.0) * sea.w) * (0.86 + 0.2 * swell.x * swell.y);
}

vec3 sunlight(float day)
{
#ifdef AIR
    return sunColor;
#endif
    return sunColor * vec3(day * (day * 0.6 + 0.4), day, day * 0.8 + 0.2);
}

// Where the sun's ray through a place came through the surface, in tiles of caustics.
vec2 causticPlace(vec3 place)
{
    vec2 tile = (place.xz + sunDirection.xz * ((sea.x - place.y) / sunDirection.y)) * causticScale.x;
    // Bent a little, or the eye would find the tiles.
    return tile + sin(tile.yx * vec2(0.83, 1.07) + vec2(0.0, 2.0)) * 0.22;
}

// Light as a screen shows it, with the brightest parts held back a little.
vec3 screened(vec3 light)
{
    vec3 shown = sqrt(light);
    return shown * (1.14 - 0.22 * shown);
}
