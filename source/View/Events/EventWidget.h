#pragma once
#include "Data/Rules/EventDates.h"
#include "Utilities/Time/UITimer.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

namespace engine {
class ClipPlayer;
}

namespace Tessarin {

class ButtonWithNotifier;
class EventDataController;
class LoadableImageWidget;
class MultiSourceSpriteController;

struct EventTimerFields {
  Ref<UITimer> _timer;
  Ref<Picture> _timerIcon;
  Ref<Picture> _activeEventTimerBackgroundImage, _previewEventTimerBackgroundImage,
      _endedEventTimerBackgroundImage;
  Ref<Label> _timerLabelText;  // Says what the timer counts down to. Hidden while the event is running.
};

// Counts down to the next change of a live event: its start, its end, or the removal of its results and shop.
class EventTimer final : public Component, EventTimerFields {
 public:
  Event<> OnTimerExpired;

  void Refresh(const EventDates& eventDates, EventStatus eventState, Ref<const Timer::VantorTime> vantorTime,
               Ref<const ILocalizationProvider> localizationProvider);

 protected:
  void onCreated() override;
};

// Members marked with (o) may be null.
struct EventWidgetFields {
  Ref<EventTimer> _eventTimer;
  Ref<LoadableImageWidget> _eventImage;         // Shows a default picture for events without one.
  Ref<ButtonWithNotifier> _buttonWithNotifier;  // (o)
  Ref<Label> _titleText;                        // (o)
  Ref<Picture> _backgroundImage;                // (o)
  Ref<Sprite> _activeEventBackgroundSprite, _inactiveEventBackgroundSprite;  // (o)
  Ref<Picture> _fadingImage;  // Paler while the event is not running.
  float _inactiveEventImageAlpha = 0.8f;
  Ref<ClipPlayer> _animation;  // (o)
};

// A live event with its picture, its name and a countdown. If it has a button, a badge on that marks a new
// event.
class EventWidget final : public Component, EventWidgetFields {
 public:
  Event<const DataModels::TessarinEvent&> OnClicked, OnTimerExpired;

  struct Services {
    Ref<const Timer::VantorTime> VantorTime;
    Ref<MultiSourceSpriteController> SpritesController;
    Ref<const ILocalizationProvider> LocalizationProvider;
    Ref<const EventDataController> EventDataController;
  };
  void Setup(const DataModels::TessarinEvent& event, const Services& services, bool useLargeSprite = false);
  void RefreshEventState();
  void PlayRefreshAnim();

 protected:
  void onCreated() override;

 private:
  Services _services;
  // Points into the content, which outlives the widget.
  const DataModels::TessarinEvent* _eventDefinition = nullptr;
  float _originalImageAlpha = 1;
};

}  // namespace Tessarin
