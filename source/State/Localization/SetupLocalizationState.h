#pragma once
#include "State/TessarinStateBase.h"
#include "engine/reflection/List.h"
#include "framework/Localization/Culture.h"

namespace DataModels {
struct AvailableLanguage;
}

namespace Tessarin {

// Chooses the session's culture among those that the content offers, and loads its complete texts. Its argument
// is the transition to take afterwards.
class SetupLocalizationState final : public TessarinStateBase {
 public:
  // Of the languages that are available: the desired culture, or else the first one with its language.
  static std::optional<Culture> TryGetMatchingCultureOrLanguage(
      const Culture& desiredCulture, const List<DataModels::AvailableLanguage>& dataLanguages);

 protected:
  void OnEnter(const Args& args) override;
  Transition GetTransition() override;

 private:
  Task<> SetupLocalization();
  Task<bool> LoadTexts();
  // In the order in which to try them: the content may offer a culture that this build has no texts for.
  std::vector<Culture> ChooseCultures(const Culture& savedCulture) const;

  Transition _transitionCache;
  bool _isLocalizationSetUp = false;
};

}  // namespace Tessarin
