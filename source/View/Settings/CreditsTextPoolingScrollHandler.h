#pragma once
#include "View/Widgets/Lists/MultiplePoolingScrollHandler.h"
#include "engine/assets/Sprite.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class SpritesContainer;

struct CreditsTextWidgetFields {
  Ref<Label> _text;  // Either may be null.
  Ref<Picture> _image;
};

// An entry of a long text: lines of text or a picture.
class CreditsTextWidget final : public Component, CreditsTextWidgetFields {
 public:
  // Shows the sprite if there is one, and the text otherwise.
  void Setup(const std::optional<std::string>& text, const Ref<Sprite>& sprite);
  void SetText(const std::string& text) const;
  void SetImage(const Ref<Sprite>& sprite) const;  // Sets the widget's height to that of the sprite.
  void Clean();

  // Leaves the shown text unchanged.
  float GetPreferredTextHeight(const std::string& text, float width) const;

 protected:
  void validate() override;
};

struct CreditsTextPoolingScrollHandlerFields {
  Ref<CreditsTextWidget> _creditsTextWidget;  // Used only to measure texts.
};

// The list of entries. An entry "<img>KEY</img>" shows the sprite with that key, or an empty line if the
// sprite doesn't exist.
class CreditsTextPoolingScrollHandler final : public MultiplePoolingScrollHandler,
                                              CreditsTextPoolingScrollHandlerFields {
 public:
  static constexpr const char *kText = "text", *kImage = "image";
  static constexpr std::string_view kImgTag = "<img>", kImgEndTag = "</img>";

  static const char* GetElementType(std::string_view entry);

  using MultiplePoolingScrollHandler::SetupScroll;
  void SetupScroll(std::vector<Text> elementTypes, std::vector<std::string> creditsText,
                   Ref<SpritesContainer> sessionSpritesContainer);

  Ref<Sprite> GetImage(int index) const;  // Returns null for an entry of text.
  float GetItemSize(int index) const override;

 protected:
  void UpdateShownItems(int numberOfHiddenItemsAbove, int numberOfShownItems) override;

 private:
  std::vector<std::string> _creditsText;
  mutable std::vector<std::optional<float>> _itemSizes;  // Caches the sizes that have been calculated.
  Ref<SpritesContainer> _sessionSpritesContainer;
};

}  // namespace Tessarin
