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
  Ref<Label> _timerLabelText;  // Says what it counts down to, unless the event is on.
};

// Counts down to a live event's next change: its start, its end, or the day when its results go.
class EventTimer final : public Component, EventTimerFields {
 public:
  Event<> OnTimerExpired;

  void Refresh(const EventDates& eventDates, EventStatus eventState, Ref<const Timer::VantorTime> vantorTime,
               Ref<const ILocalizationProvider> localizationProvider);

 protected:
  void onCreated() override;
};

// What is marked with (o) may be null.
struct EventWidgetFields {
  Ref<EventTimer> _eventTimer;
  Ref<LoadableImageWidget> _eventImage;         // It has a picture of its own for events without one.
  Ref<ButtonWithNotifier> _buttonWithNotifier;  // (o)
  Ref<Label> _titleText;                        // (o)
  Ref<Picture> _backgroundImage;                // (o)
  Ref<Sprite> _activeEventBackgroundSprite, _inactiveEventBackgroundSprite;  // (o)
  Ref<Picture> _fadingImage;  // Is paler while the event isn't on.
  float _inactiveEventImageAlpha = 0.8f;
  Ref<ClipPlayer> _animation;  // (o)
};

// A live event: its picture, its name, and how long it still lasts. With a button it also tells whether it is new.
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
  const DataModels::TessarinEvent* _eventDefinition =
      nullptr;  // Points into the content, which outlives the widget.
  float _originalImageAlpha = 1;
};

}  // namespace Tessarin
