#pragma once

namespace Aldoran::PropertyAttributes {

// An authored value that may take the place of another one.
template <class T>
struct SerializedOverride {
  bool Enabled = false;
  T Value{};
};

}  // namespace Aldoran::PropertyAttributes
