namespace Engine.Platform;

/// <summary>The look of models: light in two steps as in a drawing, and a coloured outline.</summary>
/// <remarks>It works in the camera's space, looking along +z. The builder's <c>Toon</c> lights the portraits alike: change both.</remarks>
internal static class ToonShader
{
    public const string Vertex = """
        layout(location = 0) in vec3 restPosition;
        layout(location = 1) in vec3 restNormal;
        layout(location = 2) in vec4 uvShadeLine;
        layout(location = 3) in vec4 boneNumbers;
        layout(location = 4) in vec4 boneWeights;
        uniform vec4 bones[3 * MOST_BONES];
        uniform vec4 shapeWeights[MOST_SHAPES / 4];
        uniform samplerBuffer shifts;
        uniform int shapes;
        uniform int shapedVertices;
        uniform mat4 projection;
        uniform float scale;
        uniform float pixelSize;
        out vec3 facing;
        out vec3 uvShade;

        vec3 shaped() {
            vec3 position = restPosition;
            if (gl_VertexID >= shapedVertices) return position;
            for (int i = 0; i < shapes; i++) {
                position += texelFetch(shifts, i * shapedVertices + gl_VertexID).xyz * shapeWeights[i / 4][i % 4] / 100.0;
            }
            return position;
        }

        mat3x4 bone(float number) {
            int first = 3 * int(number);
            return mat3x4(bones[first], bones[first + 1], bones[first + 2]);
        }

        void main() {
            vec4 weights = boneWeights / 255.0;
            mat3x4 skin = bone(boneNumbers.x) * weights.x;
            if (weights.y > 0.0) skin += bone(boneNumbers.y) * weights.y;
            if (weights.z > 0.0) skin += bone(boneNumbers.z) * weights.z;
            if (weights.w > 0.0) skin += bone(boneNumbers.w) * weights.w;
            vec3 position = vec4(shaped(), 1.0) * skin;
            facing = normalize(vec4(restNormal, 0.0) * skin);
            uvShade = uvShadeLine.xyz;
            float line = uvShadeLine.w;

            #ifdef OUTLINE
            // The far side of a slightly larger figure, thin towards the light. Below one pixel a line looks broken.
            float width = max(0.0019 * scale, 1.45 * pixelSize * (projection * vec4(position, 1.0)).w);
            float swell = 0.72 + 0.5 * smoothstep(-0.7, 0.9, dot(facing.xy, vec2(0.6, -0.8)));
            position.xy += facing.xy / max(length(facing.xy), 0.35) * width * swell * max(line, 0.0);
            // Set back, or lock upon lock would draw broken lines. The dome, at the top of the hair's picture, is outlined as a whole.
            float deeper = FINISH == HAIR ? mix(0.003, 0.05, smoothstep(0.7, 0.8, uvShade.y)) : 0.001;
            #else
            // Brows show through the fringe.
            float deeper = line < 0.0 ? -0.04 : 0.0;
            #endif

            gl_Position = projection * vec4(position, 1.0);
            #if FINISH == SCENERY
            // Cut off just before the eye, and never in the distance.
            gl_Position.z = gl_Position.w - 0.1;
            #else
            vec4 moved = gl_Position + projection[2] * deeper * scale;
            gl_Position.z = moved.z / moved.w * gl_Position.w;
            #endif
        }
        """;

    public const string Fragment = """
        uniform sampler2D picture;
        uniform vec4 picturePlace;
        uniform float fade;
        in vec3 facing;
        in vec3 uvShade;
        out vec4 result;

        const vec3 Sun = normalize(vec3(-0.58, 0.5, -0.64));
        const vec3 Air = vec3(1.0, 0.97, 0.93);

        #ifdef MASKED
        uniform sampler2D mask, patternR, patternG, patternB;
        uniform vec4 maskPlace, dyes[3], patternPlaces[3];
        uniform vec2 repeats[3];

        vec4 dye(int channel, sampler2D pattern) {
            if (repeats[channel].x == 0.0) return dyes[channel];
            vec2 point = uvShade.xy * repeats[channel];
            vec4 place = patternPlaces[channel];
            vec4 found = textureGrad(pattern, place.xy + fract(point) * place.zw, dFdx(point) * place.zw, dFdy(point) * place.zw);
            return vec4(found.rgb / max(found.a, 0.001), found.a);
        }

        vec3 masked(vec3 color) {
            vec3 areas = texture(mask, maskPlace.xy + uvShade.xy * maskPlace.zw).rgb;
            vec4 red = dye(0, patternR), green = dye(1, patternG), blue = dye(2, patternB);
            #if FINISH == SKIN
            color *= mix(vec3(1.0), 0.5 + 0.5 * red.rgb, 0.6 * areas.r * red.a);
            return color * mix(vec3(1.0), 0.5 + 0.5 * green.rgb, 0.6 * areas.g * green.a);
            #else
            // Folds and seams weaken the mask, and so stay visible in every colour.
            float sum = areas.r + areas.g + areas.b;
            float depth = 0.3 + 0.7 * sum;
            vec3 dyed = areas.r * mix(color, red.rgb * depth, red.a)
                + areas.g * mix(color, green.rgb * depth, green.a)
                + areas.b * mix(color, blue.rgb * depth, blue.a);
            return mix(color, dyed / max(sum, 0.001), smoothstep(0.0, 0.5, sum));
            #endif
        }
        #endif

        // Never black: a line takes the colour of what it surrounds, and a far wall seen from within is in shadow.
        vec3 ink(vec3 color, vec3 normal) {
            vec3 darkened = color * (FINISH == HAIR ? vec3(0.46, 0.36, 0.44) : color * vec3(0.5, 0.36, 0.38));
            vec3 line = mix(darkened, vec3(0.22, 0.12, 0.13), 0.42);
            return mix(line, color * vec3(0.52, 0.43, 0.54), smoothstep(0.45, 0.75, normal.z));
        }

        // Two steps over a soft gradient, which keeps large areas alive. Hair is too finely cut for hard ones: they would be stains.
        vec3 lit(vec3 color, vec3 normal, float shade) {
            vec3 shadow = FINISH == SKIN ? vec3(0.97, 0.83, 0.81) : FINISH == HAIR ? vec3(0.78, 0.7, 0.82) : vec3(0.8, 0.75, 0.87);
            vec3 deepShadow = FINISH == SKIN ? vec3(0.96, 0.89, 0.89) : vec3(0.86, 0.82, 0.9);
            float light = dot(normal, Sun) + shade;
            float bright = FINISH == HAIR ? smoothstep(0.06, 0.36, light) : smoothstep(0.18, 0.27, light);
            float first = 0.82 * bright + 0.18 * smoothstep(0.1, 1.0, light);
            float second = smoothstep(-0.36, FINISH == HAIR ? 0.0 : -0.24, FINISH == SKIN ? light - shade : light);
            vec3 shaded = color * mix(shadow * Air, vec3(1.0), first) * mix(deepShadow, vec3(1.0), second) * 1.02;

            // Light from behind, on the side away from the sun, lifts a figure off its background.
            float rim = step(-0.5, shade) * smoothstep(0.56, 0.7, 1.0 + normal.z) * smoothstep(0.3, 0.55, dot(normal.xy, vec2(0.8, 0.5)));
            return mix(shaded, vec3(1.0, 0.95, 0.86) * (0.16 + 1.1 * color), rim * 0.5);
        }

        void main() {
            vec4 found = texture(picture, picturePlace.xy + uvShade.xy * picturePlace.zw);
            #if FINISH == UNLIT || FINISH == SCENERY
            result = found * fade;
            #else
            vec3 color = found.rgb;
            #ifdef MASKED
            color = masked(color);
            #endif
            #ifdef OUTLINE
            color = ink(color, normalize(facing));
            #else
            color = lit(color, normalize(facing), uvShade.z);
            #endif
            result = vec4(min(color, 1.0), 1.0) * fade;
            #endif
        }
        """;

    public static string Defines(Finish finish, bool isMasked, bool isOutline) => $"""
        {string.Concat(Enum.GetValues<Finish>().Select(each => $"#define {each.ToString().ToUpperInvariant()} {(int)each}\n"))}
        #define FINISH {(int)finish}
        #define MOST_BONES {ModelList.MostBones}
        #define MOST_SHAPES {ModelList.MostShapes}
        {(isMasked ? "#define MASKED" : "")}
        {(isOutline ? "#define OUTLINE" : "")}
        """;
}
