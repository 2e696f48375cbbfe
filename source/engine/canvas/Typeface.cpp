/*
 * Opens font files with HarfBuzz and turns characters into glyphs with advances in ems. Each
 * typeface is a static inside its function, opened by the first call and then shared, so its
 * address stays the same and can identify it. forCharacter() chooses a face for a character, and
 * shape() turns a run for one face into glyphs.
 */
#include "engine/canvas/Typeface.h"

#include <harfbuzz/hb.h>

namespace engine {

Typeface::Typeface(std::string_view file, std::string_view package) {
  const std::string path = "/usr/share/fonts/" + std::string(file);
  hb_blob_t* blob = hb_blob_create_from_file_or_fail(path.c_str());
  if (!blob)
    throw NotFoundError("the font " + path + " is missing; it comes with the package " +
                        std::string(package));
  hb_face_t* face = hb_face_create(blob, 0);
  font_.reset(hb_font_create(face), hb_font_destroy);
  // The font holds its own reference to the face, and the face one to the blob, so the local
  // references are given up here and font_ alone keeps all three alive.
  hb_face_destroy(face);
  hb_blob_destroy(blob);
}

const Typeface& Typeface::text(bool bold) {
  // Both weights are opened by the first call, whichever is asked for, so openAll() needs only one
  // call for them.
  static const Typeface plain("opentype/league-spartan/LeagueSpartan-Medium.otf", "fonts-league-spartan");
  static const Typeface heavy("opentype/league-spartan/LeagueSpartan-Bold.otf", "fonts-league-spartan");
  return bold ? heavy : plain;
}

const Typeface& Typeface::emoji() {
  static const Typeface face("truetype/noto/NotoColorEmoji.ttf", "fonts-noto-color-emoji");
  return face;
}

const Typeface& Typeface::symbols() {
  static const Typeface face("truetype/materialdesignicons-webfont/materialdesignicons-webfont.ttf",
                             "fonts-materialdesignicons-webfont");
  return face;
}

const Typeface& Typeface::manyAlphabets() {
  static const Typeface face("truetype/dejavu/DejaVuSans-Bold.ttf", "fonts-dejavu-core");
  return face;
}

void Typeface::openAll() {
  text(false);
  emoji();
  symbols();
  manyAlphabets();
}

const Typeface& Typeface::forCharacter(char32_t character, bool bold) {
  constexpr char32_t showAsEmoji = 0xFE0F;  // It follows a symbol and has no glyph of its own.
  // Control characters go to the text face without a lookup. The text face comes first, so a
  // character that the emoji face has as well looks like the text around it.
  if (character < ' ' || text(bold).has(character)) return text(bold);
  // The selector goes to the emoji face so that it stays in one run with an emoji before it.
  if (character == showAsEmoji || emoji().has(character)) return emoji();
  return manyAlphabets().has(character) ? manyAlphabets() : text(bold);
}

bool Typeface::has(char32_t character) const {
  hb_codepoint_t id = 0;
  // The glyph's id is not needed, only whether there is one.
  return hb_font_get_nominal_glyph(font(), character, &id);
}

std::uint32_t Typeface::glyphNamed(std::string_view name) const {
  hb_codepoint_t id = 0;
  hb_font_get_glyph_from_name(font(), name.data(), static_cast<int>(name.size()), &id);
  return id;
}

float Typeface::unitsPerEm() const { return static_cast<float>(hb_face_get_upem(hb_font_get_face(font()))); }

std::vector<Typeface::Glyph> Typeface::shape(std::u32string_view characters) const {
  const std::unique_ptr<hb_buffer_t, void (*)(hb_buffer_t*)> buffer(hb_buffer_create(), &hb_buffer_destroy);
  hb_buffer_set_content_type(buffer.get(), HB_BUFFER_CONTENT_TYPE_UNICODE);
  // The index goes in as the cluster and comes back with the glyph. If characters 1 and 2 merge
  // into one glyph, its cluster is 1, the lower of the two.
  for (unsigned i = 0; i < characters.size(); ++i) hb_buffer_add(buffer.get(), characters[i], i);
  // Guessing these two would ask the machine's locale.
  hb_buffer_set_direction(buffer.get(), HB_DIRECTION_LTR);
  hb_buffer_set_script(buffer.get(), HB_SCRIPT_LATIN);
  hb_shape(font(), buffer.get(), nullptr, 0);

  unsigned count = 0;
  // After shaping, codepoint holds a glyph id and no longer a character. Both arrays belong to the
  // buffer and are valid only while it lives.
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer.get(), &count);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer.get(), nullptr);
  const float em = unitsPerEm();
  std::vector<Glyph> glyphs;
  glyphs.reserve(count);
  // A new HarfBuzz font is scaled to its units per em, so the division gives ems: 500 of 1000
  // units become 0.5.
  for (unsigned i = 0; i < count; ++i)
    glyphs.push_back({infos[i].codepoint, infos[i].cluster, static_cast<float>(positions[i].x_advance) / em});
  return glyphs;
}

}  // namespace engine
