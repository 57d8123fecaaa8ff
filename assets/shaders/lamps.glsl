uniform vec4 lampPlace[4];  // place and 1 / range
uniform vec3 lampColor[4];
uniform int lampCount;

// outwards has the length 1.
vec3 lamplightOn(vec3 place, vec3 outwards)
{
    vec3 light = vec3(0.0);
    for (int i = 0; i < lampCount; i++)
    {
        vec3 way = lampPlace[i].xyz - place;
        float far = length(way) + 0.001;
        float reach = max(1.0 - far * lampPlace[i].w, 0.0);
        light += lampColor[i] * (reach * reach * (0.4 + 0.6 * max(dot(outwards, way / far), 0.0)));
    }
    return light;
}
