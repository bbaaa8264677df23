#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

// One of the publisher's helpers on the device, reached by the names of its class and its static calls. Flags
// travel as "true" and "false".
class JavaClass {
public:
    using Arguments = std::vector<std::string>;
    using Method = std::function<std::string(const Arguments&)>;

    JavaClass(const std::string& name, std::map<std::string, Method> methods);  // known from now on

    bool Has(const std::string& method) const { return _methods.contains(method); }
    std::string CallStatic(const std::string& method, const Arguments& arguments = {}) const;
    bool IsTrue(const std::string& method) const { return CallStatic(method) == "true"; }

private:
    std::map<std::string, Method> _methods;
};

class LoadJavaClassHelper {
public:
    static constexpr const char* ReportUtilsClass = "com.nodra.report.NodraReportUtils";
    static constexpr const char* NativeBridgeClass = "com.nodra.NativeBridge";
    static constexpr const char* AdUtilsClass = "com.nodra.ad.AdUtils";
    static constexpr const char* BaseNativeUtilClass = "com.nodra.base.util.NodraNativeUtil";
    static constexpr const char* BitmapUtilClass = "com.nodra.base.util.BitmapUtil";
    static constexpr const char* SystemPropertyClass = "com.nodra.base.util.SystemProperty";
    static constexpr const char* AdTestViewClass = "com.nodra.NodraAdTestView";
    static constexpr const char* AndroidReportTableName = "nodra_ads";  // of the advertisements' reports
    static constexpr const char* iosReportTableName = "nodraios_ads";

    // None if the device hasn't got it; the caller then does without.
    static const JavaClass* LoadJavaClass(const std::string& name);
    static const JavaClass* getReportUtilsClass() { return LoadJavaClass(ReportUtilsClass); }
    static const JavaClass* getNativeBridgeClass() { return LoadJavaClass(NativeBridgeClass); }
    static const JavaClass* getAdUtilsClass() { return LoadJavaClass(AdUtilsClass); }
    static const JavaClass* getBaseNativeUtilClass() { return LoadJavaClass(BaseNativeUtilClass); }
    static const JavaClass* getBitmapUtilClass() { return LoadJavaClass(BitmapUtilClass); }
    static const JavaClass* getSystemPropertyClass() { return LoadJavaClass(SystemPropertyClass); }
    static const JavaClass* getAdTestViewClass() { return LoadJavaClass(AdTestViewClass); }
};

// Hears what a helper has to say later: it names the scene object, and its words come in the object's next
// frame.
class MessageReceiver : public Component {
public:
    static void Send(const std::string& objectName, const std::string& method, const std::string& text);

    virtual void OnMessage(const std::string& method, const std::string& text) = 0;
    void OnFrame() override;

private:
    std::vector<std::pair<std::string, std::string>> _messages;
};
