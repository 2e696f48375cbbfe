/*
 * Sets up a seeded fight between a hero with three creatures and a crowd of enemies, then advances
 * it frame by frame. The constructor loads all fighters first and spawns them afterwards, with
 * places drawn from the global random generator that it has just seeded. PlayFrame steers the
 * hero, calls creatures back in an endless fight and simulates one step, while Describe turns the
 * state into text that can be compared between runs.
 */
#include "support/Brawl.h"

#include <fmt/format.h>

#include "engine/maths/Random.h"

namespace Tessarin {
namespace {

// Not simply all of the content, so that a new enemy changes no fight. Those that the content no longer has are left out.
constexpr std::array kEnemies{"Mob_Brute",   "MiniBoss_Captain", "Mob_Driller", "Mob_Drone",
                              "Mob_Flanker", "Mob_Grenadier",    "Mob_Guard",   "Mob_Hound",
                              "Mob_Lurker",  "Mob_Rifleman",     "Mob_Warden",  "Mob_Wasp"};

Vec3 OnCircle(float radius, float degrees) {
  return Quaternion::about(Vec3::up, degrees) * Vec3{0, 0, radius};
}

}  // namespace

Brawl::Brawl(const Options& options) : _isEndless(options.IsEndless) {
  Random::global() = Random(options.Seed);
  for (const float degrees : {45.f, 135.f, 225.f, 315.f}) _landmarks.AddCover(OnCircle(7, degrees));
  _landmarks.AddHideout({-12, 0, 0});
  _hero = &Add<Hero>("Hero_Mara", {});
  _landmarks.AnnounceTo(GetCharacters());

  const auto load = [this](const Text& id) -> AICharacter& {
    return dynamic_cast<AICharacter&>(LoadFighter(id));
  };
  std::vector<const char*> kinds;
  std::ranges::copy_if(kEnemies, std::back_inserter(kinds),
                       [this](const char* id) { return content.Characters.contains(id); });
  std::vector<AICharacter*> enemies;
  enemies.reserve(static_cast<std::size_t>(options.Enemies));
  // Takes the kinds in turn: with all twelve, 20 enemies are each kind once and the first eight
  // twice. At least one kind has to exist, because of the remainder.
  for (int i = 0; i < options.Enemies; ++i)
    enemies.push_back(&load(kinds[static_cast<std::size_t>(i) % kinds.size()]));
  for (const char* id : {"Dino_Raptor", "Dino_Triceratops", "Dino_Dimetrodon"})
    _creatures.emplace_back(&load(id), std::nullopt);

  // Creatures that are summoned again are the same objects, so setting this once is enough.
  if (_isEndless)
    for (const Ref<CharacterBase>& each : GetCharacters().GetAllCharacters())
      each->GetCharacterData()->LowestReachableHealth = 1;
  for (AICharacter* enemy : enemies)
    forget(enemy->SpawnAsync(OnCircle(Random::global().floatIn(5, 9), Random::global().floatIn(0, 360))));
  // These tasks are kept, unlike those of the enemies, because PlayFrame asks whether they are
  // done.
  for (auto& [creature, summoning] : _creatures)
    summoning = creature->SpawnAsync(OnCircle(2, Random::global().floatIn(0, 360)));
  PressShoot(*_hero);
}

void Brawl::PlayFrame() {
  // The heading turns by 60 degrees per second of game time, so a full circle takes six seconds.
  const Vec3 heading = OnCircle(1, Loop::gameTime() * 60);
  _hero->GetMovementBehaviour()->SetMovementInputs({heading.x, heading.z});
  // Without the check for done, a creature could be summoned again while its last summon still
  // runs.
  for (auto& [creature, summoning] : _creatures)
    if (_isEndless && summoning->done() && !creature->object().active())
      summoning = creature->SpawnAsync(_hero->transform().position());
  Simulate(1.f / 30);
}

std::string Brawl::Describe() {
  std::string all;
  for (const Ref<CharacterBase>& each : GetCharacters().GetAllCharacters()) {
    if (!each) continue;  // He was defeated, and has decayed.
    const Vec3 place = each->transform().position();
    all +=
        fmt::format("{} at {} {} facing {} with {}\n", each->GetCharacterData()->CharacterId.view(), place.x,
                    place.z, each->transform().forward().x, each->GetCharacterData()->GetCurrentHealth());
  }
  return all;
}

int Brawl::CountActive() {
  return static_cast<int>(
      std::ranges::count_if(GetCharacters().GetAllCharacters(),
                            [](const Ref<CharacterBase>& each) { return each && each->IsActive(); }));
}

}  // namespace Tessarin
