#pragma once
#include "framework/Localization/Culture.h"

namespace Aldoran::Localization {

// Stores the player's culture on the device.
class ICultureSaver {
 public:
  virtual ~ICultureSaver() = default;
  virtual const Culture& GetSavedCulture() = 0;  // An empty culture when none was saved.
  virtual void Save(const Culture& culture) = 0;
};

}  // namespace Aldoran::Localization
