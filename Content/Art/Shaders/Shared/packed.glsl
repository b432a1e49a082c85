// Light up to twelve times white in eight bits, finer where it is dark.
vec3 packLight(vec3 light) { return sqrt(min(light, 12.0) / 12.0); }

vec3 unpackLight(vec3 stored) { return stored * stored * 12.0; }
