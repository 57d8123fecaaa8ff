uniform vec2 pixel;         // share of the picture that a pixel takes
uniform vec4 windows;       // where the eye's subject is in the picture, and its opponent

// How far a pixel is from whom the eye must see, in heights of the picture.
float besideWindow()
{
    vec4 aside = (gl_FragCoord.xyxy * pixel.xyxy - windows) * vec2(pixel.y / pixel.x, 1.0).xyxy;
    return sqrt(min(dot(aside.xy, aside.xy), dot(aside.zw, aside.zw)));
}
