/*
 * Builds requests and hands them to HttpClient in the constructor, so a request is sent by the
 * time Get, Download or Post returns. Copies of a WebRequest share one exchange, which Error,
 * Progress and Finished look at. Post chooses the body's format by whether the form has files.
 */
#include "engine/net/WebRequest.h"

#include <algorithm>

#include "engine/base/Digest.h"

void WebForm::AddFile(const std::string& name, const std::string& bytes, const std::string& fileName) {
    _files.push_back({name, bytes, fileName});
}

WebRequest WebRequest::Get(const std::string& url, double seconds, std::size_t mostBytes) {
    return WebRequest({.Url = url, .TotalSeconds = seconds, .MostBytes = mostBytes});
}

WebRequest WebRequest::Download(const std::string& url, const std::string& file, double seconds,
                                std::size_t mostBytes) {
    return WebRequest({.Url = url, .File = file, .TotalSeconds = seconds, .MostBytes = mostBytes});
}

const std::string& WebRequest::Error() const {
    // Static, because a reference to it is returned.
    static const std::string notSent = "nothing was sent";
    return _exchange ? _exchange->Error : notSent;
}

RoutineWait WebRequest::Finished() const {
    // The copy keeps the exchange alive even if the caller drops its request while waiting.
    return Until([request = *this] { return request.IsDone(); });
}

float WebRequest::Progress() const {
    // Also covers a request that was never sent, whose null exchange mustn't be read below.
    if (IsDone()) return 1;
    auto total = static_cast<float>(_exchange->Total());
    return total > 0 ? std::min(static_cast<float>(_exchange->Received()) / total, 1.f) : 0;
}

WebRequest WebRequest::Post(const std::string& url, const WebForm& form, double seconds,
                            std::vector<std::pair<std::string, std::string>> headers) {
    HttpRequest request{.Method = "POST", .Url = url, .Headers = std::move(headers), .TotalSeconds = seconds};
    if (form._files.empty()) {
        for (const auto& [name, value] : form._fields) {
            // Fields a with "1" and b with "x y" become a=1&b=x%20y.
            if (!request.Body.empty()) request.Body += '&';
            request.Body += EncodeUrl(name) + "=" + EncodeUrl(value);
        }
        request.Headers.emplace_back("Content-Type", "application/x-www-form-urlencoded");
        return WebRequest(std::move(request));
    }
    std::string all;
    for (const auto& file : form._files) all += file.bytes;
    // Made from the files' content, so the same files give the same boundary; 24 of the hash's 40
    // digits are kept.
    std::string boundary = "part-" + Sha1Hex(all).substr(0, 24);
    auto part = [&](const std::string& about, const std::string& bytes) {
        request.Body +=
            "--" + boundary + "\r\nContent-Disposition: form-data; " + about + "\r\n\r\n" + bytes + "\r\n";
    };
    for (const auto& [name, value] : form._fields) part("name=\"" + name + "\"", value);
    for (const auto& file : form._files)
        part("name=\"" + file.name + "\"; filename=\"" + file.fileName +
                 "\"\r\nContent-Type: application/octet-stream",
             file.bytes);
    // The two dashes at the end tell the server that no part follows.
    request.Body += "--" + boundary + "--\r\n";
    request.Headers.emplace_back("Content-Type", "multipart/form-data; boundary=" + boundary);
    return WebRequest(std::move(request));
}
