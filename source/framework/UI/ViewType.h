#pragma once
#include "framework/Names.h"

namespace Aldoran::UI {

// A class of views, identified by its name without the namespace. This way, a list can name views without
// including their headers.
struct ViewType {
  std::string Name;

  static ViewType Of(const std::type_info& type);
  template <class T>
  static const ViewType& Of() {
    static const ViewType type = Of(typeid(T));
    return type;
  }
  auto operator<=>(const ViewType&) const = default;
};

}  // namespace Aldoran::UI
