#version 330
// Takes a picture down to a smaller one, keeping a little from all around each pixel.

in vec2 place;

uniform sampler2D source;
uniform vec2 reach;     // share of the picture between two looks
uniform float darkest;  // brightness below which nothing is taken over

out vec4 result;

void main()
{
    vec3 sum = texture(source, place + reach * vec2(-1.0, -0.4)).rgb + texture(source, place + reach * vec2(0.4, -1.0)).rgb
        + texture(source, place + reach * vec2(1.0, 0.4)).rgb + texture(source, place + reach * vec2(-0.4, 1.0)).rgb;
    sum *= 0.25;
    result = vec4(sum * clamp((dot(sum, vec3(0.3, 0.6, 0.1)) - darkest) * 2.5, 0.0, 1.0), 1.0);
}
