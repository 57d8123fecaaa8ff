#version 330

layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 cover;     // share of each layer
layout(location = 3) in float openness; // how much of the light from around reaches into hollows

#include "sea.glsl"

uniform vec3 corner;
uniform float tileSize;
uniform vec4 shadowFrame;   // scale and offset from the map to the picture of shadows

out vec4 facingAndNear;
out vec4 layers;
out vec4 grainAndCaustic;
out vec4 shadowOpenDay;

void main()
{
    vec3 place = position + corner;
    facingAndNear = vec4(normal, nearness(place));
    layers = cover;
    grainAndCaustic = vec4(place.xz / tileSize, causticPlace(place));
    shadowOpenDay = vec4(place.xz * shadowFrame.x + shadowFrame.yz, openness, daylight(place));
    gl_Position = viewProjection * vec4(place, 1.0);
}
