#pragma once
#include "engine/assets/Asset.h"

namespace Aldoran::AddressableAssets {

struct ConfigFields {
  Text _endPoint;
};

// An environment from which content comes. Its name is its id.
class Config : public Asset, ConfigFields {
 public:
  const std::string& GetId() const { return name(); }
  const Text& GetEndPoint() const { return _runtimeEndPoint ? _runtimeEndPoint : _endPoint; }
  // Stays until the asset is loaded again.
  void SetEndPoint(Text endPoint) { _runtimeEndPoint = std::move(endPoint); }

 private:
  Text _runtimeEndPoint;
};

}  // namespace Aldoran::AddressableAssets
