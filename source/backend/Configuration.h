#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Config.h"
#include "framework/Vantor/API/Segmentation.h"

namespace backend {

// The settings of the people who run the game: configuration items, which anybody may read, and the changes
// to the content that a player gets.
class Configuration {
 public:
  explicit Configuration(Backend& backend);

 private:
  Json findItem(const API::Config::GetConfigItem& asked, Call& call);
  Text findRawItem(const API::Config::GetConfigItemRaw& asked, Call& call);
  template <class Asked>
  Models::SegmentationContentModifiersResponse findModifiers(const Asked& asked, Call& call);
  const Json& at(std::string_view key) const;

  Map<Json> items_;
  const List<Models::ActionResultGetContentModifiers>& modifiers_;
};

}  // namespace backend
