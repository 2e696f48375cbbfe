#include "engine/assets/AssetReader.h"

#include <unordered_set>

#include "engine/assets/AssetCatalog.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetMemory.h"
#include "engine/assets/AuthoredObject.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/TypeName.h"
#include "engine/reflection/Place.h"
#include "engine/reflection/Registry.h"

namespace engine {
namespace {

constexpr reflect::Reading strictly{.strict = true};

// Runs a part of the reading; an error in it gets the file and the place in front.
template <class F>
auto reading(const AssetFile& file, const std::string& place, F part) {
  try {
    return part();
  } catch (const Error& error) {
    throw FormatError(AssetFolder::root + '/' + file.path + ": " + place + error.what());
  }
}

// Takes a member that says something about the object itself out of its fields.
Json takeMember(Json& object, std::string_view key) {
  Json value = object[key];
  object.object().erase(key);
  return value;
}

template <class T>
std::unique_ptr<T> make(const Json& type) {
  try {
    return reflect::create<T>(reflect::classNamed(type.text()));
  } catch (const Error& error) { reflect::failAt(nullptr, error.what(), type.line()); }
}

}  // namespace

AssetUse AssetReader::read(const std::string& path) { return finish(open(path)); }

AssetUse AssetReader::readScene(const std::string& path) {
  const auto file = opened_.emplace_back(std::make_shared<AssetFile>(path));
  reading(*file, "", [&] {
    const auto scene = reflect::fromJson<AuthoredScene>(AssetFolder::read(path), strictly);
    for (std::size_t i = 0; i < scene.children.size(); ++i)
      file->objects.push_back(makeObject(*file, scene.children[i], "/children/" + std::to_string(i)));
  });
  return finish(file);
}

// In memory at once, though without its fields: other files may refer to it. When the reading fails, all that
// was opened goes with this reader.
std::shared_ptr<AssetFile> AssetReader::open(const std::string& path) {
  if (auto known = AssetMemory::find(path)) return known;
  const auto file = opened_.emplace_back(std::make_shared<AssetFile>(path));
  AssetMemory::add(file);
  reading(*file, "", [&] {
    const std::string content = AssetFolder::read(path);
    if (path.ends_with(".json")) {
      readDocument(*file, Json::parse(content));
    } else if (path.ends_with(".png") || path.ends_with(".jpg")) {
      auto texture = std::make_unique<Texture>();
      if (!texture->load(content)) throw FormatError("the picture is damaged or too large");
      auto sprite = std::make_unique<Sprite>(*texture);
      file->add(std::move(texture));  // the first to be chosen
      file->add(std::move(sprite));
    } else {
      file->add(std::make_unique<TextAsset>(content));
    }
  });
  return file;
}

void AssetReader::readDocument(AssetFile& file, Json document) {
  if (!document.isObject() || document["type"].isNull()) {
    auto object = reflect::fromJson<AuthoredObject>(document, strictly);
    if (!object.name) object.name = AssetFolder::nameOf(file.path);
    file.objects.push_back(makeObject(file, object, ""));
    return;
  }
  Asset& asset = file.add(make<Asset>(takeMember(document, "type")));
  if (const Json name = takeMember(document, "name"); !name.isNull()) asset.setName(name.text());
  parts_.push_back({file, asset, "", std::move(document)});
}

std::unique_ptr<SceneObject> AssetReader::makeObject(AssetFile& file, const AuthoredObject& authored,
                                                     const std::string& place) {
  auto object = std::make_unique<SceneObject>(authored.name);
  object->setLayer(authored.layer);
  object->setActive(authored.active);
  object->transform().setLocalPosition(authored.position);
  object->transform().setLocalRotation(Quaternion::fromEuler(authored.rotation));
  object->transform().setLocalScale(authored.scale);
  for (std::size_t i = 0; i < authored.components.size(); ++i)
    makeComponent(file, *object, authored.components[i], place + "/components/" + std::to_string(i));
  for (std::size_t i = 0; i < authored.children.size(); ++i)
    object->addChild(makeObject(file, authored.children[i], place + "/children/" + std::to_string(i)));
  return object;
}

void AssetReader::makeComponent(AssetFile& file, SceneObject& object, Json authored,
                                const std::string& place) {
  Component& component = object.add(make<Component>(takeMember(authored, "type")));
  if (const Json enabled = takeMember(authored, "enabled"); !enabled.isNull())
    component.setEnabled(enabled.boolean());
  parts_.push_back({file, component, place, std::move(authored)});
}

AssetUse AssetReader::finish(const std::shared_ptr<AssetFile>& file) {
  fill();
  const AssetUse use(file);  // before the callbacks, which may release what the references lead to
  const auto files = openedFrom(*file);
  for (AssetFile* each : files) each->validate();
  for (AssetFile* each : files) each->enable();
  return use;
}

void AssetReader::fill() {
  for (std::size_t i = 0; i < parts_.size(); ++i) {  // references open further files, which add their parts
    const Part part = std::move(parts_[i]);
    filling_ = &part.file;
    reading(part.file, part.place,
            [&] { reflect::fillFields(part.object, part.fields, {.strict = true, .context = this}); });
  }
}

std::vector<AssetFile*> AssetReader::openedFrom(AssetFile& file) const {
  std::vector<AssetFile*> files;
  std::unordered_set<const AssetFile*> waiting;
  for (const auto& each : opened_) waiting.insert(each.get());
  const auto append = [&](auto& self, AssetFile& next) -> void {
    if (waiting.erase(&next) == 0) return;
    for (const auto& reference : next.references) self(self, *reference.lock());
    files.push_back(&next);
  };
  append(append, file);
  return files;
}

void AssetReader::find(std::string_view text, const std::type_info& type, const Take& take) {
  const std::string name(text.substr(std::min<std::size_t>(text.size(), 1)));
  bool found = false;
  if (text.starts_with('@')) {
    const auto file = open(AssetCatalog::fileOf(name));
    filling_->references.push_back(file);
    found = file->offer(take);
  } else if (text.starts_with('#')) {
    found = filling_->offerPart(name, take);
  } else {
    throw FormatError("a reference begins with @ or #");
  }
  if (!found) throw NotFoundError("there is no " + typeName(type) + " at \"" + std::string(text) + '"');
}

}  // namespace engine
