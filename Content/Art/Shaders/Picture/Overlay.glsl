// Lays a picture drawn at a smaller size over the scene.
#include screen
#ifdef FRAGMENT
uniform sampler2D uSmall;

void main() { outColor = texture(uSmall, vPlace); }
#endif
