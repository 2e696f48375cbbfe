#pragma once
#include "engine/tasks/Service.h"
#include "framework/Localization/ICultureSaver.h"

namespace Aldoran::Localization {

// Stores the culture in the device's preferences.
class PlayerPrefCultureSaver final : public Service, public ICultureSaver {
 public:
  const Culture& GetSavedCulture() override;
  void Save(const Culture& culture) override;

 private:
  std::optional<Culture> _savedCulture;  // Absent until it was read.
};

}  // namespace Aldoran::Localization
