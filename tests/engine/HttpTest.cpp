/*
 * Runs HttpRequest and Http against a real httplib server on a free local port. The server listens
 * on a thread of its own, while requests advance in the test's thread through Http::Update, which
 * Finish repeats until a request is done. The atomic allowed joins the two sides: a handler that
 * must stay unanswered waits for it, and a test raises it to let the answer go. So progress,
 * silence and aborting are met at known points and not by luck.
 */
#include "engine/net/Http.h"

#include <gmock/gmock.h>
#include <httplib.h>

#include <filesystem>
#include <thread>

#include "engine/files/Files.h"
#include "engine/net/Network.h"

using namespace testing;

// Ends the requests that still run: afterwards Http::Running() is 0 and a request cut off this way
// counts as done.
void ProgramLoad_Http();

namespace {

/// A server whose handlers can be held back until the test lets them go on.
class HttpTest : public Test {
protected:
    httplib::Server server;
    // Binds at construction, so the port is known before the thread listens. The server has to be
    // declared first because this initializer calls it.
    std::string address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
    std::thread thread;
    std::atomic<int> allowed = 0;

    void WaitForStep(int step) {
        while (allowed < step) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }

    void SetUp() override {
        // Sends back what arrived, divided by bars, so that headers and body can be compared in
        // one string. The parts of a multipart form come through request.files and are appended as
        // name=filename:type:content.
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
            std::string text = request.get_header_value("X-Test") + "|" + request.get_header_value("Content-Type") +
                               "|" + request.get_header_value("Expect") + "|" + request.body;
            for (auto& [name, part] : request.files)
                text += name + "=" + part.filename + ":" + part.content_type + ":" + part.content + ";";
            response.set_content(text, "text/plain");
        });
        server.Post("/slow", [this](const httplib::Request& request, httplib::Response& response) {
            WaitForStep(1);
            response.set_content("late", "text/plain");
        });
        server.Get("/halves", [this](const httplib::Request&, httplib::Response& response) {
            // Eight bytes are promised and four given per call, so the second call comes with from
            // at 4 and blocks until allowed is 1.
            response.set_content_provider(8, "text/plain", [this](size_t from, size_t, httplib::DataSink& sink) {
                if (from == 4) WaitForStep(1);
                return sink.write(from == 0 ? "half" : "done", 4);
            });
        });
        server.Get("/endless", [](const httplib::Request&, httplib::Response& response) {
            // The provider never signals an end, so the client has to stop by itself.
            response.set_chunked_content_provider("application/octet-stream", [](size_t, httplib::DataSink& sink) {
                static const std::string piece(1 << 20, 'x');
                return sink.write(piece.data(), piece.size());
            });
        });
        server.Get("/with blank/é", [](const httplib::Request&, httplib::Response& response) {
            response.set_content("found", "text/plain");
        });
        server.Get("/to", [](const httplib::Request& request, httplib::Response& response) {
            response.set_redirect(request.get_param_value("where"));
        });
        server.Get("/missing", [](const httplib::Request&, httplib::Response& response) {
            response.status = 404;
            response.set_content("no such thing", "text/plain");
        });
        thread = std::thread([this] { server.listen_after_bind(); });
    }

    void TearDown() override {
        // Held handlers go on first, as stopping and joining could otherwise wait for one for
        // ever. Then the requests are dropped before their server goes.
        allowed = 99;
        ProgramLoad_Http();
        server.stop();
        thread.join();
    }

    static void Finish(const HttpRequest& request) {
        while (!request.Done()) Http::Update(10);
    }

    static HttpRequest Get(const std::string& url) {
        HttpRequest request(url);
        request.Send();
        Finish(request);
        return request;
    }
};

}  // namespace

TEST_F(HttpTest, PostsOrderedFormsFilesAndRawBodies) {
    HttpForm form;
    form.Add("z", "é & = +%\n");
    form.Add("a", -12);
    form.Add("empty", "");
    HttpRequest plain(address + "/echo");
    plain.AddHeader("X-Test", "yes");
    plain.SetBody(form);
    plain.Send();
    Finish(plain);
    EXPECT_EQ(plain.Error(), "");
    EXPECT_EQ(plain.Status(), 200);
    // Fields keep the order in which they were added, a blank becomes %20 and not a plus sign, and
    // the two bytes of é are escaped one by one.
    EXPECT_EQ(plain.Body(),
              "yes|application/x-www-form-urlencoded|100-continue|z=%C3%A9%20%26%20%3D%20%2B%25%0A&a=-12&empty=");

    // The length is given because the bytes include a zero, which would end a plain literal.
    form.AddFile("photo", std::string("\xff\0\x01", 3), "photo.jpg", "image/jpeg");
    HttpRequest withFile(address + "/echo");
    withFile.SetBody(form);
    withFile.Send();
    HttpRequest raw(address + "/echo");
    raw.AddHeader("Content-Type", "application/json");
    raw.SetBody("{\"é\":1}");
    raw.Send();
    Finish(withFile);
    Finish(raw);
    // 27 characters up to the last colon, 3 bytes of content and the semicolon make 31.
    EXPECT_THAT(withFile.Body(), HasSubstr(std::string("photo=photo.jpg:image/jpeg:\xff\0\x01;", 31)));
    // In a multipart form a text field has neither filename nor type, and its value is not
    // escaped.
    EXPECT_THAT(withFile.Body(), HasSubstr("z=::é & = +%\n;"));
    EXPECT_EQ(raw.Body(), "|application/json|100-continue|{\"é\":1}");
}

TEST_F(HttpTest, TellsHowFarSeveralTransfersAre) {
    HttpRequest post(address + "/slow"), get(address + "/halves");
    post.AddHeader("Content-Type", "text/plain");
    post.SetBody(std::string(300'000, 'x'));
    post.Send();
    get.Send();
    EXPECT_EQ(post.Uploaded(), 0);
    while (post.Uploaded() < 1 || get.Body().size() < 4) Http::Update(10);
    EXPECT_EQ(get.Body(), "half");
    // 4 of the 8 announced bytes.
    EXPECT_EQ(get.Downloaded(), 0.5f);
    EXPECT_FALSE(post.Done() || get.Done());
    EXPECT_EQ(Http::Running(), 2);
    allowed = 1;
    Finish(post);
    Finish(get);
    EXPECT_EQ(post.Body(), "late");
    EXPECT_EQ(get.Body(), "halfdone");
    EXPECT_EQ(get.Downloaded(), 1);
}

TEST_F(HttpTest, FollowsOnlyHttpAndReportsFailures) {
    std::string file = Files::DataFolder() + "/secret";
    // The file exists, so an empty body below comes from a refusal and not from a missing file.
    Files::Write(file, "secret");
    EXPECT_EQ(Get(address + "/with blank/é").Body(), "found");
    EXPECT_EQ(Get(address + "/to?where=/with%20blank/%C3%A9").Body(), "found");

    HttpRequest missing = Get(address + "/missing");
    EXPECT_EQ(missing.Status(), 404);
    EXPECT_EQ(missing.Body(), "no such thing");
    EXPECT_NE(missing.Error(), "");

    // A local file is refused both when named directly and when a redirect leads to it.
    for (const std::string& url :
         {"file://" + file, address + "/to?where=file://" + file, std::string("ftp://127.0.0.1/"),
          std::string("http://127.0.0.1:1/"), std::string("nonsense"), std::string()}) {
        HttpRequest refused = Get(url);
        EXPECT_NE(refused.Error(), "") << url;
        EXPECT_EQ(refused.Body(), "") << url;
    }

    EXPECT_TRUE(Network::Reachable());
}

TEST_F(HttpTest, NeitherSilenceNorAFloodLastsForEver) {
    // Nothing raises allowed, so the server stays silent and the patience must end the request.
    HttpRequest silent(address + "/slow");
    silent.SetBody("x");
    silent.SetPatience(1);
    silent.Send();
    Finish(silent);
    EXPECT_NE(silent.Error(), "");

    HttpRequest flood = Get(address + "/endless");
    EXPECT_NE(flood.Error(), "");
    // 64 MiB, that is 64 of the server's pieces.
    EXPECT_LE(flood.Body().size(), 64u << 20);
}

TEST_F(HttpTest, AbortsAtAnyTime) {
    HttpRequest aborted(address + "/halves"), cut(address + "/halves");
    aborted.Send();
    cut.Send();
    {
        // Destroyed at the closing brace with half its body received, which must end the transfer
        // as well.
        HttpRequest forgotten(address + "/halves");
        forgotten.Send();
        while (forgotten.Body().empty()) Http::Update(10);
    }
    aborted.Abort();
    EXPECT_TRUE(aborted.Done());
    EXPECT_NE(aborted.Error(), "");
    // Of three requests one was destroyed and one aborted, so cut alone remains.
    EXPECT_EQ(Http::Running(), 1);
    ProgramLoad_Http();  // the program starts again
    EXPECT_EQ(Http::Running(), 0);
    EXPECT_TRUE(cut.Done());
}
