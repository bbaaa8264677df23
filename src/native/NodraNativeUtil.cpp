/*
 * Asks a Java class for facts about the device; the class is looked up once, on the first
 * Instance, before anything can be asked.
 */
#include "native/NodraNativeUtil.h"

#include "native/JavaClass.h"

NodraNativeUtil& NodraNativeUtil::Instance() {
    static NodraNativeUtil instance = [] {
        NodraNativeUtil util;
        util.Init();
        return util;
    }();
    return instance;
}

void NodraNativeUtil::Init() {
    _base = LoadJavaClassHelper::getBaseNativeUtilClass();
    if (_base) _base->CallStatic("init");
}

std::string NodraNativeUtil::getAndroidId() const { return _base ? _base->CallStatic("getAndroidId") : ""; }
