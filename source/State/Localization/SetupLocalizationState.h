#pragma once
#include "State/TessarinStateBase.h"
#include "engine/reflection/List.h"
#include "framework/Localization/Culture.h"

namespace DataModels {
struct AvailableLanguage;
}

namespace Tessarin {

// Chooses the session's culture among those that the content offers, and loads its complete texts.
class SetupLocalizationState final : public TessarinStateBase {
 public:
  struct Parameters {
    Transition Next;  // Taken once the texts are loaded.
  };

  // The desired culture if it is available, or else the first available one with the same language.
  static std::optional<Culture> TryGetMatchingCultureOrLanguage(
      const Culture& desiredCulture, const List<DataModels::AvailableLanguage>& dataLanguages);

 protected:
  void OnEnter() override;
  Transition GetTransition() override;

 private:
  Task<> SetupLocalization();
  Task<bool> LoadTexts();
  // The cultures to try, the best first: the content may offer a culture that this build has no texts for.
  std::vector<Culture> ChooseCultures(const Culture& savedCulture) const;

  bool _isLocalizationSetUp = false;
};

}  // namespace Tessarin
