#pragma once
#include "framework/Names.h"

namespace Aldoran::UI {

// A class of views, known by its name without the namespace. So a list may name views without including them.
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
