/*
 * Hands a value to the writer for its kind, reading only the union's member that kind_ names.
 */
#include "engine/text/FormatArgument.h"

#include "engine/text/DateFormat.h"

namespace engine {

void FormatArgument::write(std::string& out, std::string_view form, const Culture& culture) const {
  switch (kind_) {
    // A text has no forms, so a given form is ignored, as it is for an object below.
    case Kind::Text: out += text_; break;
    case Kind::Whole: writeNumber(out, whole_, form, culture); break;
    case Kind::Float: writeNumber(out, float_, form, culture); break;
    case Kind::Double: writeNumber(out, double_, form, culture); break;
    case Kind::Date: writeDate(out, date_, form, culture); break;
    case Kind::Duration: writeDuration(out, duration_, form, culture); break;
    case Kind::Object: out += object_.toString(object_.object); break;
  }
}

}  // namespace engine
