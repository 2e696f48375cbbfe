#include "framework/UI/ViewType.h"

#include "engine/core/TypeName.h"

namespace Aldoran::UI {

ViewType ViewType::Of(const std::type_info& type) {
  const std::string name = typeName(type);
  const std::size_t lastColon = name.rfind(':');
  return {lastColon == std::string::npos ? name : name.substr(lastColon + 1)};
}

}  // namespace Aldoran::UI
