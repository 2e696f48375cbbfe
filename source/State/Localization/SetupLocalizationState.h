#pragma once
#include "State/TessarinStateBase.h"
#include "engine/reflection/List.h"
#include "framework/Localization/Culture.h"

namespace DataModels {
struct AvailableLanguage;
}

namespace Tessarin {

// Chooses the session's culture from those that the content offers, and loads its complete texts.
class SetupLocalizationState final : public TessarinStateBase {
 public:
  struct Parameters {
    Transition Next;  // Taken when the texts are loaded.
  };

  // Returns the desired culture if it is available, or else the first available one with the same language.
  static std::optional<Culture> TryGetMatchingCultureOrLanguage(
      const Culture& desiredCulture, const List<DataModels::AvailableLanguage>& dataLanguages);

 protected:
  void OnEnter() override;
  Transition GetTransition() override;

 private:
  Task<> SetupLocalization();
  Task<bool> LoadTexts();
  // Returns several cultures, the best one first, because the content may offer one for which this build has
  // no texts.
  std::vector<Culture> ChooseCultures(const Culture& savedCulture) const;

  bool _isLocalizationSetUp = false;
};

}  // namespace Tessarin
