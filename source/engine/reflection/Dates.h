#pragma once
#include "engine/reflection/Custom.h"
#include "engine/time/DateTime.h"

// Lets a record have DateTime members. They are written in ISO 8601 without loss, and read as UTC.
namespace reflect {

class DateType final : public CustomType {
 public:
  void read(void* value, const engine::Json& from, Context*) const override;
  engine::Json write(const void* value, Context*) const override;
  void copy(void* to, const void* from, Context*) const override;
};
inline constexpr DateType dateType;

}  // namespace reflect

namespace engine {

constexpr reflect::Type describe(reflect::Tag<DateTime>) {
  return reflect::customType<DateTime>(reflect::dateType);
}

}  // namespace engine
