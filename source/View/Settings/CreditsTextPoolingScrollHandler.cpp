/*
 * Presents a long text as a pooled list of text lines and sprites, and tells the list how high
 * each entry is. SetupScroll stores the entries and the sprite container before it passes the
 * entry types to the base; GetImage and GetItemSize then answer by index from that stored state.
 * Heights are worked out on first request and cached until the next SetupScroll. A
 * CreditsTextWidget fills one item, and Clean empties it for its next use.
 */
#include "View/Settings/CreditsTextPoolingScrollHandler.h"

#include "Core/Sprites/SpritesContainer.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

template struct reflect::Class<Tessarin::CreditsTextWidget, engine::Component,
                               Tessarin::CreditsTextWidgetFields>;
template struct reflect::Class<Tessarin::CreditsTextPoolingScrollHandler,
                               Tessarin::MultiplePoolingScrollHandler,
                               Tessarin::CreditsTextPoolingScrollHandlerFields>;

namespace Tessarin {

// ---- An entry

void CreditsTextWidget::Setup(const std::optional<std::string>& text, const Ref<Sprite>& sprite) {
  // With a sprite but no _image the text is used instead. If neither branch applies, nothing is
  // switched on.
  if (sprite && _image)
    SetImage(sprite);
  else if (text && _text)
    SetText(*text);
}

void CreditsTextWidget::SetText(const std::string& text) const {
  _text->setText(text);
  _text->object().setActive(true);
}

void CreditsTextWidget::SetImage(const Ref<Sprite>& sprite) const {
  _image->setSprite(sprite);
  Rectangle& rectangle = Rectangle::of(_image->object());
  // Keeps the width and takes the height that GetItemSize reports for the same sprite, so that the
  // item and the list agree.
  rectangle.setSize({rectangle.size().x, sprite->rectangle().height});
  _image->object().setActive(true);
}

void CreditsTextWidget::Clean() {
  if (_image) {
    _image->setSprite(nullptr);
    _image->object().setActive(false);
  }
  if (_text) {
    _text->setText("");
    _text->object().setActive(false);
  }
}

float CreditsTextWidget::GetPreferredTextHeight(const std::string& text, float width) const {
  _text->setText(text);
  return _text->preferredHeight(width);
}

void CreditsTextWidget::validate() {
  if (!_text && !_image) logError('"' + object().name() + "\" has neither a text nor an image", this);
}

// ---- The list

// An entry without the closing tag is ordinary text.
const char* CreditsTextPoolingScrollHandler::GetElementType(std::string_view entry) {
  return entry.starts_with(kImgTag) && entry.size() >= kImgTag.size() + kImgEndTag.size() ? kImage : kText;
}

void CreditsTextPoolingScrollHandler::SetupScroll(std::vector<Text> elementTypes,
                                                  std::vector<std::string> creditsText,
                                                  Ref<SpritesContainer> sessionSpritesContainer) {
  _creditsText = std::move(creditsText);
  _sessionSpritesContainer = std::move(sessionSpritesContainer);
  _itemSizes.assign(_creditsText.size(), std::nullopt);
  // GetImage reads the members set above, so they come first. There must not be more types than
  // texts, as at() throws for an index past the end.
  for (std::size_t i = 0; i < elementTypes.size(); ++i)
    if (!GetImage(static_cast<int>(i))) elementTypes[i] = kText;  // Its sprite may be missing.
  SetupScroll(std::move(elementTypes));
}

Ref<Sprite> CreditsTextPoolingScrollHandler::GetImage(int index) const {
  const std::string_view entry = _creditsText.at(static_cast<std::size_t>(index));
  if (GetElementType(entry) != kImage) return nullptr;
  // The tags take 5 and 6 characters, so an entry of 15 has a key of 15 - 5 - 6 = 4 characters,
  // from position 5. GetElementType asks for at least 11, which keeps the length from wrapping
  // below zero.
  return _sessionSpritesContainer->GetSprite(
      entry.substr(kImgTag.size(), entry.size() - kImgTag.size() - kImgEndTag.size()));
}

float CreditsTextPoolingScrollHandler::GetItemSize(int index) const {
  const auto place = static_cast<std::size_t>(index);
  // A negative index becomes a huge unsigned number in the cast, so this check catches it as well.
  if (place >= _creditsText.size()) return 0;
  std::optional<float>& size = _itemSizes[place];
  if (const Ref<Sprite> image = size ? nullptr : GetImage(index)) size = image->rectangle().height;
  if (!size)
    size = _creditsTextWidget->GetPreferredTextHeight(_creditsText[place],
                                                      Rectangle::of(GetItemParent()).size().x);
  return *size;
}

// New texts get their height before the frame is drawn.
void CreditsTextPoolingScrollHandler::UpdateShownItems(int numberOfHiddenItemsAbove, int numberOfShownItems) {
  MultiplePoolingScrollHandler::UpdateShownItems(numberOfHiddenItemsAbove, numberOfShownItems);
  // Comes after the base call, so that it lays out the items as that call has left them.
  Layout::rebuild(GetItemParent());
}

}  // namespace Tessarin
