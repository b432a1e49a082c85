// Lamps so far away that only their light is seen, and nothing of them while they are off.
// blend: additive
uniform vec4 _EmissionColor; // color 0 0 0 1

#ifdef FRAGMENT
vec4 surface() { return vec4(_EmissionColor.rgb, 0.0); }
#endif
