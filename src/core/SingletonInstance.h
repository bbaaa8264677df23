#pragma once

#include "engine/base/Ref.h"

// Gives a class its one shared instance, made when it is first asked for and never destroyed:
//   class SpinManager : public SingletonInstance<SpinManager> { ... };
template <class T>
class SingletonInstance : public Linkable {
public:
    static T& Instance() {
        static T* const instance = new T;
        return *instance;
    }
};
