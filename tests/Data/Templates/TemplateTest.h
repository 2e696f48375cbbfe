/*
 * Creates assets in memory, gives templates their ids and puts ready lists into databases by way
 * of a derived class.
 */
#pragma once
#include "Data/Templates/Database.h"
#include "support/LoopTest.h"

namespace Tessarin {

// Base of tests that create templates and databases without files.
class TemplateTest : public LoopTest {
 protected:
  template <class T>
  static T& Make(const Text& id) {
    T& made = Asset::create<T>(id);
    made.Id = id;
    return made;
  }

  template <class D>
  struct Filled : D {
    template <class T>
    explicit Filled(List<Ref<T>> templates, Ref<T> fallback = nullptr) {
      this->_templates = std::move(templates);
      // A database type without this member compiles too; the fallback that was passed is then
      // dropped without notice.
      if constexpr (requires { this->_fallbackTemplate; }) this->_fallbackTemplate = fallback;
    }
  };
  template <class D, class T>
  static D& MakeDatabase(List<Ref<T>> templates, T* fallback = nullptr) {
    return Asset::create<Filled<D>>("Database", std::move(templates), Ref<T>(fallback));
  }
};

}  // namespace Tessarin
