#version 330

in vec2 place;

uniform sampler2D source;

out vec4 result;

void main()
{
    result = texture(source, place);
}
