// Where a mesh stands in the world, and how the current bends it.

layout(location = 0) in vec3 position;
layout(location = 1) in vec2 textureCoordinate;
layout(location = 2) in vec3 normal;
layout(location = 3) in vec4 color;
// The rows of the matrix from the mesh into the world, one set for each copy.
layout(location = 6) in vec4 worldX;
layout(location = 7) in vec4 worldY;
layout(location = 8) in vec4 worldZ;

uniform float sway;

vec3 placeOf(vec4 shape)
{
    vec3 root = vec3(worldX.w, worldY.w, worldZ.w);
    vec3 place = vec3(dot(worldX, shape), dot(worldY, shape), dot(worldZ, shape));
    float height = max(place.y - root.y, 0.0);
    // Low and wide things do not swing as one: waves run through them.
    vec2 aside = (place.xz - root.xz) * (1.6 / (1.0 + height * height * 0.2));
    vec2 current = vec2(sin(time * 0.9 + root.x * 0.35 + root.z * 0.2 + height * 0.6 + aside.x), sin(time * 0.7 + root.z * 0.4 + height * 0.5 + aside.y));
    place.xz += (current + vec2(-0.1, 0.64)) * (sway * height * sqrt(height));
    return place;
}

vec3 wayOf(vec3 way)
{
    return vec3(dot(worldX.xyz, way), dot(worldY.xyz, way), dot(worldZ.xyz, way));
}
