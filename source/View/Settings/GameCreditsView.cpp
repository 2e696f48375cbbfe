/*
 * Fills a screen with one localized text, which is cut into entries at each "|". OnStartOpening
 * gives the list the entry types and a copy of the entries. The list's events then return an index
 * into _text, from which HandleItemShown fills the item's widget; HandleItemHidden empties it
 * again. Subclasses supply only the key of the text.
 */
#include "View/Settings/GameCreditsView.h"

#include "View/Settings/CreditsTextPoolingScrollHandler.h"
#include "engine/canvas/Button.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::GameCreditsView, Tessarin::TessarinView,
                               Tessarin::GameCreditsViewFields>;
template struct reflect::Class<Tessarin::LegalView, Tessarin::GameCreditsView>;

namespace Tessarin {

void GameCreditsView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_backButton->onClicked, &GameCreditsView::RequestBack);
  // Listening starts before SetupScroll, so that items shown during that call are filled, too.
  Listen(_poolingScrollHandler->OnShowPoolingScrollElement, &GameCreditsView::HandleItemShown);
  Listen(_poolingScrollHandler->OnHidePoolingScrollElement, &GameCreditsView::HandleItemHidden);

  const std::string text = GetLocalizationProvider()->GetText(GetTextKey());
  std::vector<Text> elementTypes;
  if (!text.empty())
    for (const std::string_view entry : split(text, "|")) {
      // Adds to what _text holds, so OnStartClosing must have cleared it; otherwise its indexes
      // would no longer match those of elementTypes.
      _text.emplace_back(entry);
      elementTypes.emplace_back(CreditsTextPoolingScrollHandler::GetElementType(entry));
    }
  _poolingScrollHandler->SetupScroll(std::move(elementTypes), _text, GetSessionSpritesContainer());
}

void GameCreditsView::OnStartClosing() {
  TessarinView::OnStartClosing();
  _poolingScrollHandler->EmptyScroll();
  _text.clear();
}

void GameCreditsView::HandleItemShown(SceneObject& item, int index) {
  auto* widget = item.find<CreditsTextWidget>();
  if (!widget || index >= std::ssize(_text)) return;
  const std::string& entry = _text[static_cast<std::size_t>(index)];
  const std::string_view type = CreditsTextPoolingScrollHandler::GetElementType(entry);
  // A picture that is missing leaves an empty line.
  widget->Setup(type == CreditsTextPoolingScrollHandler::kText ? entry : "",
                _poolingScrollHandler->GetImage(index));
}

void GameCreditsView::HandleItemHidden(SceneObject& item, int) {
  // Setup switches no part off, so without this a reused widget could show its old picture beside
  // a new text.
  if (auto* widget = item.find<CreditsTextWidget>()) widget->Clean();
}

}  // namespace Tessarin
