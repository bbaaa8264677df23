/*
 * Keeps the small record through which references learn that their thing is gone. The thing
 * creates it on first demand and counts as one holder, and whoever lets go last deletes it.
 */
#include "engine/base/Ref.h"

#include <cxxabi.h>

#include <cstdlib>
#include <string>

namespace {

std::string ReadableName(const std::type_info& type) {
    int status = 0;
    char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string result = status == 0 ? name : type.name();
    std::free(name);
    return result;
}

}  // namespace

Linkable::Link* Linkable::GetLink() const {
    if (!_link) {
        _link = new Link;
        _link->holders = 1;  // the thing itself
        // A reference made after Unlink reads as none from the start.
        _link->alive = !_unlinked;
    }
    return _link;
}

void Linkable::Unlink() {
    _unlinked = true;
    if (!_link) return;
    _link->alive = false;
    if (--_link->holders == 0) delete _link;
    _link = nullptr;
}

// The first holder is the thing itself.
bool Linkable::IsLinked() const { return _link && _link->holders > 1; }

void LinkCount::Release() {
    if (_link && --_link->holders == 0) delete _link;
}

NoneError::NoneError(const std::type_info& type)
    : std::runtime_error("a reference to " + ReadableName(type) + " names nothing") {}
