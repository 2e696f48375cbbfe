#pragma once

namespace Aldoran::Vantor::Core {

// Keeps a copy of some of the player's data on the server, such as the wallet. The data is the backend's JSON.
class IVantorDataHandler {
 public:
  virtual ~IVantorDataHandler() = default;
  virtual void ReceiveUpdatedData(const Json& data) = 0;
  virtual void ReceiveDeletedData(const Json& data) = 0;
};

// Hears what the game's own part of the backend adds to answers.
class IGameSpecificDataHandler {
 public:
  virtual ~IGameSpecificDataHandler() = default;
  virtual void ReceiveData(const Json& data) = 0;
};

// Tells the handlers what a request has changed on the server, whichever request it was. VantorCore has the
// one that matters.
//
// Handlers are Tracked objects. They may come and go at any time, also while data is handed out; an error in
// one is logged, and the others go on.
class VantorResponseDataDistributor {
 public:
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) { _logger = std::move(logger); }

  // The name of the data is one of VantorResponseData or one that only the game knows.
  void RegisterVantorDataHandler(const std::string& dataName, IVantorDataHandler& handler);
  void UnregisterVantorDataHandler(const std::string& dataName, IVantorDataHandler& handler);
  void RegisterGameSpecificDataHandler(IGameSpecificDataHandler& handler);
  void UnregisterGameSpecificDataHandler(IGameSpecificDataHandler& handler);

  // All that was updated goes first.
  void Distribute(const Map<Json>& updatedData, const Map<Json>& deletedData, const Json& gameSpecificData);

 private:
  template <class THandler>
  using Handlers = std::vector<Ref<THandler>>;

  void DistributeChanges(const Map<Json>& changes, void (IVantorDataHandler::*receive)(const Json&));
  template <class THandler>
  void CallAll(Handlers<THandler> handlers, void (THandler::*receive)(const Json&), const Json& data);

  std::shared_ptr<IAldoranLogger> _logger;  // Null: the program's own log.
  std::map<std::string, Handlers<IVantorDataHandler>, std::less<>> _dataHandlers;
  Handlers<IGameSpecificDataHandler> _gameSpecificDataHandlers;
};

}  // namespace Aldoran::Vantor::Core
