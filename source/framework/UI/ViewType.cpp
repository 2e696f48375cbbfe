/*
 * Identifies view classes by short name, so the namespace makes no difference.
 */
#include "framework/UI/ViewType.h"

#include "engine/core/TypeName.h"

namespace Aldoran::UI {

ViewType ViewType::Of(const std::type_info& type) { return {shortTypeName(type)}; }

}  // namespace Aldoran::UI
