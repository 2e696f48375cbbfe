#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"
#include "framework/NetworkService/Wrapper/PlainJsonSerializer.h"

namespace Aldoran::Network::Wrapper {

class FieldJsonSerializerDependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    TypeAttributes::PriorityWeight.Set<IJSONSerializer, FieldJsonSerializer>(10);
  }
};

}  // namespace Aldoran::Network::Wrapper

template struct reflect::Function<
    &Aldoran::Network::Wrapper::FieldJsonSerializerDependencyResolution::ConfigureDependencyResolution,
    Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<Aldoran::Network::Wrapper::FieldJsonSerializer>;
template struct reflect::Class<Aldoran::Network::Wrapper::PlainJsonSerializer>;
