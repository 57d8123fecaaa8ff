#version 330
// The skin of rock that was cut away, as one sees it from within.

#include "sea.glsl"
#include "placement.glsl"

uniform vec3 subject;
uniform float roots;        // how far what grows on the other side reaches in, metres

out float facing;

void main()
{
    vec3 place = placeOf(vec4(position, 1.0));
    vec3 outwards = normalize(wayOf(normal));
    vec3 sight = place - eye;
    float far = length(sight);
    facing = dot(outwards, normalize(subject - place));
    // Before the roots of what grows on the other side; but along its outline it is no thicker than the rock.
    gl_Position = viewProjection * vec4(place - sight * min(max(dot(outwards, sight), 0.0) * roots / (far * far), 0.5), 1.0);
}
