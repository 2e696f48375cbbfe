/*
 * Directs the player's attention with a spotlight over chosen elements and with an animated
 * highlight on a single one. The spotlight step turns a list of ids into rectangles, sorts them
 * into interface and world map, and hands both lists to the UISpotlightController together with
 * the map's camera if it is needed. A separate step switches that overlay off again. The highlight
 * step uses one call to the UICallToActionController for both on and off. The controllers hold
 * what is shown, so a sequence that switches something on also needs the step that ends it.
 */
#include "Game/WorldMap/Node.h"
#include "Game/WorldMap/WorldMapCameraController.h"
#include "State/Tutorial/Statements/BaseStatementPlayer.h"
#include "State/Tutorial/Statements/Elements.h"
#include "View/Tutorial/UICallToActionController.h"
#include "View/Tutorial/UISpotlightController.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

// Steps that point to elements of the interface. What they show stays visible after the step, and even after
// the sequence.
namespace Tessarin {

struct ShowSpotlightOverlayFields {
  List<ElementId> _idsToSpotlight;         // In place of those that are lit already.
  bool _waitForElementToBeActive = false;  // Else, those that aren't there are left out.
};
struct ShowSpotlightOverlay final : ActionStatement<ShowSpotlightOverlay>, ShowSpotlightOverlayFields {
  struct StatementPlayer final : GameStatementPlayer<ShowSpotlightOverlay> {
    // Add only appends and Execute never empties the lists. Without this, a repeated run of the
    // same player would also light the elements of the run before.
    void Reset() override {
      _validUIElements.clear();
      _validWorldMapElements.clear();
    }

    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const Ref spotlight = sequencePlayer->GetDependency<UISpotlightController>();
      // The ids are taken in order, and waiting happens for one at a time. With the ids A and B,
      // of which only B exists, the step lights B alone; if it is told to wait, it stops at A and
      // lights nothing until A appears.
      for (std::size_t i = 0; i < Statement->_idsToSpotlight.size(); ++i) {
        const Text id = Statement->_idsToSpotlight[i];
        if (Statement->_waitForElementToBeActive) co_await WaitForElement(sequencePlayer, id);
        // Looks the element up again even after a wait, so both settings share this line and an id
        // without an element is passed over.
        if (const auto* element = sequencePlayer->GetUIDirector().GetById(id)) Add(element->object());
      }
      // Stays null when only interface elements are lit. The camera controller is then never asked
      // for, so such a step doesn't depend on the map.
      Ref<Camera> camera;
      if (!_validWorldMapElements.empty())
        camera = sequencePlayer->GetDependency<WorldMapCameraController>()->GetCamera();
      co_await sequencePlayer->NextFrame();
      // Has to stand after the last wait and directly before the activation, since a cancellation
      // can arrive during any frame waited for above.
      if (sequencePlayer->IsCancelled()) co_return;  // Nobody would take the dark away again.
      spotlight->ActivateSpotlight(_validUIElements, _validWorldMapElements, camera);
    }

   private:
    // An object with a Node belongs to the map, any other to the interface. One without a
    // Rectangle is left out without an error.
    void Add(const SceneObject& object) {
      if (auto* rectangle = object.find<Rectangle>())
        (object.find<Node>() ? _validWorldMapElements : _validUIElements).emplace_back(rectangle);
    }

    std::vector<Ref<Rectangle>> _validUIElements;
    std::vector<Ref<Rectangle>> _validWorldMapElements;
  };
};

struct CloseSpotlightOverlay final : ActionStatement<CloseSpotlightOverlay> {
  struct StatementPlayer final : GameStatementPlayer<CloseSpotlightOverlay> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      sequencePlayer->GetDependency<UISpotlightController>()->DeactivateSpotlight();
      co_return;
    }
  };
};

struct SetUICallToActionFields {
  ElementId _id;
  bool _isEnabled = true;  // False ends it.
  Text _animationId = "Hand";
  // The delay counts only with this flag. A delay of 2.5 with the flag off is passed on as 0.
  bool _hasDelayBeforeAnimating = false;
  float _delayBeforeAnimating = 0;  // Seconds.
};
struct SetUICallToActionStatement final : ActionStatement<SetUICallToActionStatement>,
                                          SetUICallToActionFields {
  struct StatementPlayer final : GameStatementPlayer<SetUICallToActionStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const Ref callToAction = sequencePlayer->GetDependency<UICallToActionController>();
      // A highlight that went with its element needs no end, and to wait for it would stop the lesson.
      if (!Statement->_isEnabled && !sequencePlayer->GetUIDirector().GetById(Statement->_id)) co_return;
      // When the highlight is to end, the element was found just above, so this returns without
      // waiting a frame. When it is to begin, the step waits here until the element appears.
      const Ref element = co_await WaitForElement(sequencePlayer, Statement->_id);
      callToAction->Highlight(element->object(), Statement->_isEnabled, Statement->_animationId,
                              Statement->_hasDelayBeforeAnimating ? Statement->_delayBeforeAnimating : 0,
                              sequencePlayer->GetSequenceId());
    }
  };
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::ShowSpotlightOverlay, Tessarin::BaseActionStatement,
                               Tessarin::ShowSpotlightOverlayFields>;
template struct reflect::Class<Tessarin::CloseSpotlightOverlay, Tessarin::BaseActionStatement>;
template struct reflect::Class<Tessarin::SetUICallToActionStatement, Tessarin::BaseActionStatement,
                               Tessarin::SetUICallToActionFields>;
