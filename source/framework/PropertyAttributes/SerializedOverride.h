#pragma once

namespace Aldoran::PropertyAttributes {

// An authored value that can replace another one.
template <class T>
struct SerializedOverride {
  bool Enabled = false;
  T Value{};
};

}  // namespace Aldoran::PropertyAttributes
