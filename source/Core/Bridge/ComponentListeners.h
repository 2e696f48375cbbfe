/*
 * Declares one small interface for each step in a component's life, so that a class implements
 * just the callbacks it needs, with T as the component's type. The two interfaces at the end
 * bundle awake with destroy and enable with disable; start is in neither bundle.
 */
#pragma once

// The callbacks of the BridgedComponentDispatcher for the components of a type.
namespace Tessarin {

template <class T>
class IComponentAwakeListener {
 public:
  virtual ~IComponentAwakeListener() = default;
  virtual void OnComponentAwake(T& component) = 0;
};
template <class T>
class IComponentDestroyListener {
 public:
  virtual ~IComponentDestroyListener() = default;
  virtual void OnComponentDestroy(T& component) = 0;
};
template <class T>
class IComponentStartListener {
 public:
  virtual ~IComponentStartListener() = default;
  virtual void OnComponentStart(T& component) = 0;
};
template <class T>
class IComponentEnableListener {
 public:
  virtual ~IComponentEnableListener() = default;
  virtual void OnComponentEnable(T& component) = 0;
};
template <class T>
class IComponentDisableListener {
 public:
  virtual ~IComponentDisableListener() = default;
  virtual void OnComponentDisable(T& component) = 0;
};

// Adds no function of its own. Both inherited ones stay pure virtual, so an implementer has to
// define the two.
template <class T>
class IComponentLifetimeListener : public IComponentAwakeListener<T>, public IComponentDestroyListener<T> {};
template <class T>
class IComponentEnableEventsListener : public IComponentEnableListener<T>,
                                       public IComponentDisableListener<T> {};

}  // namespace Tessarin
