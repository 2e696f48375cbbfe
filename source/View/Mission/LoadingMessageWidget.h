#pragma once
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class LoadingMessagesData;
struct MessageData;

struct LoadingMessageWidgetFields {
  Ref<LoadingMessagesData> _loadingMessageData;
  Ref<Label> _loadingMessage;
  Ref<Picture> _icon;
  Ref<Button> _loadingMessageBox;  // Covers the tip. A click on it shows the next one.
  float _updateDelay = 5;          // Seconds of game time.
};

// Shows random tips one after the other.
class LoadingMessageWidget final : public Component, LoadingMessageWidgetFields {
 public:
  void Setup(Ref<const ILocalizationProvider> localizationProvider);
  void Teardown();
  void DisplayRandomMessage();
  void DisplayMessage(const MessageData& message);

 protected:
  void onUpdate() override;

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  bool _isClicked = false;
  float _timeElapsed = 0;
};

}  // namespace Tessarin
