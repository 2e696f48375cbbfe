#include "engine/assets/AssetReader.h"

#include <unordered_set>

#include "engine/assets/AssetCatalog.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetMemory.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/TypeName.h"
#include "engine/reflection/Place.h"
#include "engine/reflection/Registry.h"

namespace engine {
namespace {

// Runs a part of the reading. When it throws, the file's name is put in front of the message.
template <class F>
auto reading(const AssetFile& file, F part) {
  try {
    return part();
  } catch (const Error& error) {
    throw FormatError(AssetFolder::root + '/' + file.path + ": " + error.what());
  }
}

// Returns "fontSize" for the message "/fontSize: expected a number".
std::string_view fieldBlamedBy(std::string_view message) {
  return message.starts_with('/') ? message.substr(1, message.find_first_of("/:", 1) - 1) : "";
}

// Removes a member from the fields and returns it, because it describes the object itself.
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
  reading(*file, [&] {
    const AuthoredObject scene = shortForm_.object(Json::parse(AssetFolder::read(path)));
    if (!scene.components.empty()) throw FormatError("a scene has children, but no components");
    for (const AuthoredObject& root : scene.children) file->objects.push_back(makeObject(*file, root));
  });
  return finish(file);
}

// Keeps the file in memory before its fields are filled, because other files may refer to it. When the
// reading fails, all files that it has opened are dropped with this reader.
std::shared_ptr<AssetFile> AssetReader::open(const std::string& path) {
  if (auto known = AssetMemory::find(path)) return known;
  const auto file = opened_.emplace_back(std::make_shared<AssetFile>(path));
  AssetMemory::add(file);
  reading(*file, [&] {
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
    AuthoredObject object = shortForm_.object(document);
    if (!object.name) object.name = AssetFolder::nameOf(file.path);
    file.objects.push_back(makeObject(file, object));
    return;
  }
  Asset& asset = file.add(make<Asset>(takeMember(document, "type")));
  if (const Json name = takeMember(document, "name"); !name.isNull()) asset.setName(name.text());
  parts_.push_back({file, asset, {}, {.fields = shortForm_.values(document)}});
}

std::unique_ptr<SceneObject> AssetReader::makeObject(AssetFile& file, const AuthoredObject& authored) {
  auto object = std::make_unique<SceneObject>(authored.name);
  try {
    object->setLayer(authored.layer);
  } catch (const Error& error) { authored.place.fail(error.what(), ""); }
  object->setActive(authored.active);
  object->transform().setLocalPosition(authored.position);
  object->transform().setLocalRotation(Quaternion::fromEuler(authored.rotation));
  object->transform().setLocalScale(authored.scale);
  for (const AuthoredComponent& component : authored.components)
    makeComponent(file, *object, authored.place, component);
  for (const AuthoredObject& child : authored.children) object->addChild(makeObject(file, child));
  return object;
}

void AssetReader::makeComponent(AssetFile& file, SceneObject& object, const AuthoredPlace& place,
                                AuthoredComponent authored) {
  try {
    Component& component = object.add(make<Component>(authored.type));
    if (const Json enabled = takeMember(authored.fields, "enabled"); !enabled.isNull())
      component.setEnabled(enabled.boolean());
    parts_.push_back({file, component, place, authored});
  } catch (const Error& error) { place.fail(error.what(), authored.fileOf("")); }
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
    reading(part.file, [&] { fill(part); });
  }
}

void AssetReader::fill(const Part& part) {
  const auto* component = dynamic_cast<const Component*>(&part.object);
  filling_ = &part.file;
  referring_ = component ? &component->object() : nullptr;
  try {
    reflect::fillFields(part.object, part.authored.fields, {.strict = true, .context = this});
  } catch (const Error& error) {
    if (!component) throw;
    const std::string what = error.what();
    part.place.fail(
        '/' + std::string(part.authored.type.text()) + (what.starts_with('/') ? what : ": " + what),
        part.authored.fileOf(fieldBlamedBy(what)));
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
    found = filling_->offerPart(name, referring_, take);
  } else {
    throw FormatError("a reference begins with @ or #");
  }
  if (!found) throw NotFoundError("there is no " + typeName(type) + " at \"" + std::string(text) + '"');
}

}  // namespace engine
