/*
 * Routes changed data to the handlers that have registered for it. Handlers for named data are
 * grouped by name in one map, while those for game-specific data share one list. Distribute()
 * walks through the changes, and CallAll() does the calling for both kinds.
 */
#include "framework/Vantor/Core/VantorResponseDataDistributor.h"

#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Vantor::Core {

namespace {

// Compares addresses, so a handler that registers twice under one name is called once per change,
// and one removal is enough.
template <class THandler>
void AddOnce(std::vector<Ref<THandler>>& handlers, THandler& handler) {
  if (std::ranges::find(handlers, &handler) == handlers.end()) handlers.emplace_back(&handler);
}

}  // namespace

// Takes a copy of the handlers, because a call may change the original.
template <class THandler>
void VantorResponseDataDistributor::CallAll(Handlers<THandler> handlers,
                                            void (THandler::*receive)(const Json&), const Json& data) {
  // As the loop runs on the copy, a handler that is unregistered meanwhile can still get this
  // call, and one that is added waits for the next. Each reference is tested just before its call,
  // since it may have become empty.
  for (const Ref<THandler>& handler : handlers) {
    try {
      if (handler) ((*handler).*receive)(data);
    } catch (...) {
      // Lost data must not go unnoticed while the channel is off.
      const bool isHeard = _logger && _logger->IsLogEnabled();
      engine::LogHandler& log = isHeard ? *_logger : engine::logHandler();
      log.logException(std::current_exception(), "the player's data could not be brought up to date",
                       nullptr);
    }
  }
}

void VantorResponseDataDistributor::RegisterVantorDataHandler(const std::string& dataName,
                                                              IVantorDataHandler& handler) {
  AddOnce(_dataHandlers[dataName], handler);
}
void VantorResponseDataDistributor::UnregisterVantorDataHandler(const std::string& dataName,
                                                                IVantorDataHandler& handler) {
  // An unknown name gets an empty list here, which calls nobody.
  std::erase(_dataHandlers[dataName], &handler);
}
void VantorResponseDataDistributor::RegisterGameSpecificDataHandler(IGameSpecificDataHandler& handler) {
  AddOnce(_gameSpecificDataHandlers, handler);
}
void VantorResponseDataDistributor::UnregisterGameSpecificDataHandler(IGameSpecificDataHandler& handler) {
  std::erase(_gameSpecificDataHandlers, &handler);
}

void VantorResponseDataDistributor::Distribute(const Map<Json>& updatedData, const Map<Json>& deletedData,
                                               const Json& gameSpecificData) {
  // If "wallet" is in both maps, its handlers get ReceiveUpdatedData() first and
  // ReceiveDeletedData() once all updates are through.
  DistributeChanges(updatedData, &IVantorDataHandler::ReceiveUpdatedData);
  DistributeChanges(deletedData, &IVantorDataHandler::ReceiveDeletedData);
  if (!gameSpecificData.isNull())
    CallAll(_gameSpecificDataHandlers, &IGameSpecificDataHandler::ReceiveData, gameSpecificData);
}

void VantorResponseDataDistributor::DistributeChanges(const Map<Json>& changes,
                                                      void (IVantorDataHandler::*receive)(const Json&)) {
  // Names without handlers are skipped. A handler may register a new name during the call, because
  // inserting into a std::map leaves the iterator valid.
  for (const auto& [name, data] : changes)
    if (const auto handlers = _dataHandlers.find(name.view()); handlers != _dataHandlers.end())
      CallAll(handlers->second, receive, data);
}

}  // namespace Aldoran::Vantor::Core
