#pragma once
#include "engine/assets/Asset.h"
#include "engine/reflection/Registry.h"
#include "engine/tasks/TaskSource.h"
#include "framework/UserExperience/EventDirector.h"
#include "framework/UserExperience/ISaveProvider.h"
#include "framework/UserExperience/ISequenceProvider.h"
#include "framework/UserExperience/Sequence.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "framework/UserExperience/UI/UIDirector.h"

namespace Aldoran::UserExperience {

// Plays sequences that tests define as JSON:
//
//   SequenceStage stage;
//   const auto run = stage.Play(R"([{"WaitForSeconds": 2}, "SetSequenceCompleted"])");
//   frames(41);
//   EXPECT_TRUE(stage.completed.contains("Played"));
//
// An error that ends a sequence is in its task. The director also logs it, so the test has to expect that
// message.
class SequenceStage : public Tracked, public ISequenceProvider, public ISaveProvider {
 public:
  SequenceStage() {
    director->Initialize(this, ui, this, nullptr);
    *UXInterfaceElement::sUIDirector = ui.get();
  }
  ~SequenceStage() override { director->Dispose(); }

  Sequence& Add(const std::string& id, const std::string& steps) {
    auto& sequence = Asset::create<Sequence>(id);
    reflect::fillFields(sequence, Json::parse(R"({"_id": ")" + id + R"(", "_steps": )" + steps + "}"));
    _sequences[id] = &sequence;
    return sequence;
  }
  std::shared_ptr<SequencePlayer> Play(const std::string& steps) {
    Add("Played", steps);
    const auto player = director->GetSequencePlayer("Played");
    lastRun = player->Execute();
    return player;
  }

  const std::shared_ptr<UIDirector> ui = std::make_shared<UIDirector>();
  const std::shared_ptr<Director> director = std::make_shared<Director>();
  std::set<std::string> completed;  // Ids of sequences.
  std::optional<Task<>> lastRun;

 private:
  Ref<Sequence> GetSequence(const std::string& id) override { return _sequences[id]; }
  bool IsSequenceCompleted(const std::string& id) const override { return completed.contains(id); }
  Task<> SetSequenceCompleted(std::string id, bool isCompleted, std::stop_token) override {
    isCompleted ? void(completed.insert(id)) : void(completed.erase(id));
    const TaskSource<> stored;
    stored.complete();
    return stored.task();
  }

  std::map<std::string, Ref<Sequence>> _sequences;
};

}  // namespace Aldoran::UserExperience
