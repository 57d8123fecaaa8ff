#version 330
// One triangle that covers the whole picture, made from nothing but the number of the vertex.

out vec2 place;

void main()
{
    place = vec2((gl_VertexID & 1) * 2, gl_VertexID & 2);
    gl_Position = vec4(place * 2.0 - 1.0, 1.0, 1.0);
}
