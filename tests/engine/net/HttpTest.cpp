/*
 * Sends real requests to a small server in the same process and checks answers, error texts,
 * redirects, cancelling and shutdown. Requests run in the background from the moment they are
 * made, so a test waits for IsDone before it reads Error or Text. The fixture's handlers echo a
 * form, fail, redirect or hang until the test is over.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "engine/net/WebRequest.h"
#include "support/LocalServer.h"

namespace {

class Http : public testing::Test {
protected:
    void SetUp() override {
        _server.Post("/form", [](const httplib::Request& request, httplib::Response& response) {
            std::string file = request.has_file("ride") ? request.get_file_value("ride").content : "";
            response.set_content(request.get_param_value("a") + "|" + request.body + "|" + file,
                                 "text/plain");
        });
        // Holds its thread of the server until the test is over, looking at the flag every 10 ms.
        _server.Get("/endless", [this](const httplib::Request&, httplib::Response&) {
            while (!_isOver) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        });
        _server.Get("/broken",
                    [](const httplib::Request&, httplib::Response& response) { response.status = 500; });
        _server.Get("/moved", [](const httplib::Request&, httplib::Response& response) {
            // The target is relative, so it leads to /form on the same plain http server.
            response.set_redirect("form");
        });
        _address = _server.Start();
    }
    void TearDown() override { _isOver = true; }
    std::string Url(const std::string& path) const { return _address + path; }
    // Gives up after 500 rounds of 10 ms, about five seconds. The assertion leaves only this
    // helper, so the test itself goes on after a failure.
    static void Wait(const WebRequest& request) {
        for (int i = 0; i < 500 && !request.IsDone(); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        ASSERT_TRUE(request.IsDone());
    }

    // Declared before the server, so that it is destroyed after it: a handler may still be reading
    // it while the server goes down.
    std::atomic<bool> _isOver = false;
    std::string _address;
    LocalServer _server;
};

}  // namespace

TEST_F(Http, FormsArriveAndErrorsHaveTheirNames) {
    WebForm form;
    form.Add("a", "x&y ü");
    WebRequest posted = WebRequest::Post(Url("/form"), form);
    Wait(posted);
    EXPECT_EQ(posted.Error(), "");
    // The handler gives back the decoded field, the raw body and the file, which is missing here.
    // In the body & is %26, the space is %20 and ü is its two UTF-8 bytes.
    EXPECT_EQ(posted.Text(), "x&y ü|a=x%26y%20%C3%BC|");

    // The content begins with a zero byte, so its length has to be given; as a plain C string it
    // would be empty. The handler puts the file last, which is why the end of the answer is
    // compared.
    form.AddFile("ride", std::string("\0\1\2", 3), "ride.bytes");
    WebRequest uploaded = WebRequest::Post(Url("/form"), form);
    Wait(uploaded);
    EXPECT_EQ(uploaded.Text().substr(uploaded.Text().size() - 3), std::string("\0\1\2", 3));

    // All four run side by side. The slow one gets 0.2 seconds, far less than its handler takes.
    WebRequest missing = WebRequest::Get(Url("/nothing")), broken = WebRequest::Get(Url("/broken")),
               slow = WebRequest::Get(Url("/endless"), 0.2), nobody = WebRequest::Get("http://127.0.0.1:1/");
    for (const WebRequest* request : {&missing, &broken, &slow, &nobody}) Wait(*request);
    EXPECT_NE(missing.Error().find("404 Not Found"), std::string::npos);
    EXPECT_NE(broken.Error().find("Internal Server Error"), std::string::npos);
    EXPECT_EQ(slow.Error(), "Request timeout");
    EXPECT_NE(nobody.Error(), "");
}

TEST_F(Http, RedirectsAreFollowedToHttpsOnly) {
    WebRequest moved = WebRequest::Get(Url("/moved"));
    Wait(moved);
    EXPECT_NE(moved.Error().find("protocol"), std::string::npos) << moved.Error();
}

TEST_F(Http, OnlyThisDeviceIsSpokenToInTheOpen) {
    // The second has the device's address only as the beginning of another host's name, and the
    // third as a user name before the @; both lead to example.org.
    for (const char* url :
         {"http://example.org/", "http://127.0.0.1.example.org/", "http://127.0.0.1@example.org/",
          "ftp://127.0.0.1/", "file:///etc/hostname", "", "/x"}) {
        WebRequest request = WebRequest::Get(url);
        Wait(request);
        EXPECT_NE(request.Error(), "") << url;
        EXPECT_EQ(request.Text(), "") << url;
    }
}

TEST_F(Http, WhatIsOnItsWayEndsWithACancelAndWithTheClient) {
    WebRequest cancelled = WebRequest::Get(Url("/endless")), left = WebRequest::Get(Url("/endless"));
    // Lets both requests get under way, so that it isn't only waiting ones that are ended.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    cancelled.Cancel();
    Wait(cancelled);
    EXPECT_FALSE(left.IsDone());
    HttpClient::Shutdown();
    // There is no Wait here: Shutdown itself has to finish what is running before it returns.
    EXPECT_TRUE(left.IsDone());
    EXPECT_NE(left.Error(), "");
    // A request after the shutdown has to bring the client back to work.
    WebRequest next = WebRequest::Get(Url("/nothing"));
    Wait(next);
    EXPECT_NE(next.Error().find("404"), std::string::npos);
}
