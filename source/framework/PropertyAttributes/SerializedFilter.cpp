/*
 * Orders texts for the comparing filters by compareNames, where a negative result puts the first
 * text before the second.
 */
#include "framework/PropertyAttributes/SerializedFilter.h"

#include "engine/text/Collation.h"

namespace Aldoran::PropertyAttributes {

bool IsLower(const Text& a, const Text& b) { return compareNames(a, b) < 0; }

}  // namespace Aldoran::PropertyAttributes
