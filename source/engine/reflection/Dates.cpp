/*
 * Converts DateTime members from and to JSON texts, with the invariant culture so that the user's
 * regional settings don't matter.
 */
#include "engine/reflection/Dates.h"

#include "engine/text/Format.h"
#include "engine/text/Parse.h"

namespace reflect {

void DateType::read(void* value, const engine::Json& from, Context*) const {
  // A value of another kind already fails in text(), so the error below is for texts that aren't
  // dates.
  const auto date = engine::parseDate(from.text(), engine::invariantCulture);
  if (!date) throw engine::FormatError("expected a date");
  *static_cast<engine::DateTime*>(value) = *date;
}

engine::Json DateType::write(const void* value, Context*) const {
  return engine::formatValue(*static_cast<const engine::DateTime*>(value), "o", engine::invariantCulture);
}

void DateType::copy(void* to, const void* from, Context*) const {
  *static_cast<engine::DateTime*>(to) = *static_cast<const engine::DateTime*>(from);
}

}  // namespace reflect
