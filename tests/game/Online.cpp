#include "ExpectedLog.h"
#include "core/ConfigWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "engine/base/Strings.h"
#include "engine/records/RecordFile.h"
#include "game/TestClient.h"
#include "online/DownloadedMap.h"
#include "online/ManagerAntiAddiction.h"
#include "online/ManagerNet.h"
#include "online/Utils.h"
#include "online/transport/ByteStream.h"
#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"

using namespace std::string_literals;

namespace {

bool CanFetch(const std::string& url, const std::string& certificate = {}) {
    WebClient client({.Address = "127.0.0.1", .Certificate = certificate});
    return get<0>(Awaited<std::optional<std::string>>([&](auto done) { client.DownloadData(url, done); })).has_value();
}

std::string Noise(std::size_t count) {
    Random random(count);
    std::string bytes(count, '\0');
    for (char& byte : bytes) byte = static_cast<char>(random.Next());
    return bytes;
}

}  // namespace

TEST_CASE("Values, messages and frames have the bytes that the service expects") {
    const std::string stream = ByteStreamWriter().Write(1, "ab"s, std::vector<int16_t>{-1}, Color32{1, 2, 3, 4}).Bytes;
    CHECK(Utils::Hex(stream) ==
          "01000000"
          "020000006162"
          "01000000ffff"
          "01020304");
    CHECK(ByteStreamReader(ByteStreamWriter().Write(Rect{{1, 2}, {4, 8}}).Bytes).Read<Rect>().Max.y == 8);
    CHECK_THROWS(ByteStreamReader("\xFF\xFF\xFF\xFF"
                                  "ab")
                     .Read<std::vector<bool>>());

    const LoginAccountResp login{.Time = -1, .Age = 17, .deviceLists = {"a", ""}};
    CHECK(Utils::Hex(Protobuf::Encode(login)) ==
          "08ffffffffffffffffff01"
          "3011"
          "420161"
          "4200");
    const QueryMapResp map{1, "Isle", "", "ada", 350, 6, 7, {{"bob", "fun", 4}}, {{8, 9}}};
    CHECK(Utils::Hex(Protobuf::Encode(map)) ==
          "0801"
          "120449736c65"
          "2203616461"
          "28de02"
          "3006"
          "3807"
          "420c0a03626f62120366756e1804"
          "4a0408081009");
    CHECK(Utils::Hex(Protobuf::Encode(RegisterAccountReq{{}, "a", "b", "c", "d", "e", "f"})) ==
          "0a0161"
          "120162"
          "1a0163"
          "220164"
          "2a0165"
          "320166");
    CHECK(Protobuf::Decode<LoginAccountResp>("\x1A\x01x\x30\x11").Age == 17);
    CHECK_THROWS(Protobuf::Decode<LoginAccountResp>("\x32\x01x"));
    CHECK_THROWS(Protobuf::Decode<QueryMapResp>("\x12\x7Fx"));

    CHECK(Utils::Hex(RequestFrame{100, 2}.Write("")) ==
          "00000000"
          "64000000"
          "02000000"
          "00000000"
          "00");
    CHECK(Utils::Hex(RequestFrame{123, 45, "6789"}.Write("{0}{1}")).substr(24, 8) == "2639f4cb");  // of "123456789"
    CHECK(Utils::Md5("aéc") == Utils::Md5OfBytes("a?c"));
    CHECK(Utils::Md5("abc") == "900150983cd24fb0d6963f7d28e17f72");
    CHECK((Utils::GuidToLongID() >> 60) == 4);
}

TEST_CASE("Packages are found however the stream is cut") {
    const std::string stream = "\x08\0\xFE\xFF\xFF\xFF\xFF\xFFhi"s + MessageData{.MsgId = 102}.Write();
    for (std::size_t piece = 1; piece <= stream.size(); ++piece) {
        RecvQueue queue;
        std::string found;
        for (std::size_t start = 0; start < stream.size(); start += piece) {
            queue.Write(stream.substr(start, piece));
            while (const auto message = queue.TakeMessage())
                found += Format("{0} {1} {2} {3};", message->Sid, message->MsgId, message->Error, message->Data);
        }
        CHECK(found == "2 0 -1 hi;0 102 0 ;");
    }
}

TEST_CASE("An account needs its password and its bound device, and a second login throws the first out") {
    const ScratchFolder folder;
    const TestService service;
    Client first("ada_lovelace"), second;
    bool isKicked = false;
    first.OnKicked = [&isKicked] { isKicked = true; };

    for (const char* name : {"ADA_lovelace", "ada_Iovelace", "ada_l0velace"})
        CHECK(second.Register(name) == SERVICE_ERROR::AccountTaken);
    for (const char* name : {"with blank", "аda_lovelace", "ada_\u200Blovelace", "ada\xFFlovelace"})
        CHECK(second.Register(name) == SERVICE_ERROR::BadAccountName);
    CHECK(second.Register("another", "六个汉字密码") == SERVICE_ERROR::BadPassword);
    CHECK(second.Login("ada_lovelace", "open barley") == SERVICE_ERROR::WrongLogin);
    CHECK(second.ErrorOf(QueryOwnMapsReq{}) == SERVICE_ERROR::NotLoggedIn);

    CHECK(first.Get(CheckAddictionReq{{}, "Ada", "11010119901301123X"}).Status == ADDICTION_STATUS::Failed);
    CHECK(first.Get(CheckAddictionReq{{}, "Ada", "11010119900101123X"}).Age > 30);
    Awaited<int, BindDeviceResp>([&](auto done) { first.SendBindDevice("ada_lovelace", "home", done); });
    CHECK(second.Login("ada_lovelace", TEST_PASSWORD, "elsewhere") == SERVICE_ERROR::OtherDevice);
    CHECK(second.Login("ada_lovelace") == 0);
    CHECK(Eventually([&] { return isKicked && !first.IsConnected(); }));

    const std::string kept = UserFolder::Read("/service.db").value() + UserFolder::Read("/service.db-wal").value();
    CHECK(kept.find("ada_lovelace") != kept.npos);
    CHECK(kept.find(TEST_PASSWORD) == kept.npos);
    CHECK(kept.find("110101") == kept.npos);

    int error = 0;
    for (int guess = 0; guess < 70 && error != SERVICE_ERROR::TooManyAttempts; ++guess)
        error = second.ErrorOf(LoginAccountReq{.AccountName = "nobody"});
    CHECK(error == SERVICE_ERROR::TooManyAttempts);
}

TEST_CASE("Shared maps are ranked by all and deleted only by their author, and an address serves once") {
    const ScratchFolder folder;
    const TestService service;
    Client author("author"), reader("reader");
    const int64_t big = Utils::GuidToLongID();
    const std::string bytes = Noise(200'000);
    author.Upload(big, bytes);
    author.Upload(2, "");
    CHECK(reader.ErrorOf(UploadMapStartReq{{}, big}) == SERVICE_ERROR::BadRequest);
    CHECK(reader.ErrorOf(UploadMapStartReq{{}, 3}) == 0);
    CHECK(reader.ErrorOf(UploadMapEndReq{{}, 3}) == SERVICE_ERROR::NoSuchMap);

    CHECK((reader.Download(big) == bytes));
    CHECK((reader.Download(big) == bytes));
    const std::string url = reader.Get(DownloadReq{{}, big}).Url;
    CHECK_FALSE(CanFetch(url, "with TLS.pem"));
    CHECK(CanFetch(url));
    CHECK_FALSE(CanFetch(url));

    reader.Get(GiveScoreReq{{}, big, 1, "Dull"});
    reader.Get(GiveScoreReq{{}, big, 3, "It grows on me"});
    reader.Get(GiveScoreReq{{}, 2, 5});
    CHECK(reader.ErrorOf(GiveScoreReq{{}, 2, 6}) == SERVICE_ERROR::BadRequest);
    CHECK(author.Get(GiveScoreReq{{}, big, 4}).Score == 350);
    const QueryMapResp details = reader.Get(QueryMapReq{{}, big});
    CHECK(details.downloadCount == 1);
    CHECK(details.Comments.at(1).Comment == "It grows on me");
    CHECK(reader.Get(FindMapReq{{}, details.showID}).mapID == big);
    for (const MAP_RANK rank : {MAP_RANK::Latest, MAP_RANK::Score, MAP_RANK::ScoreWeekly})
        CHECK(reader.Rank(rank) == std::vector<int64_t>{2, big});
    for (const MAP_RANK rank : {MAP_RANK::Download, MAP_RANK::DownloadWeekly})
        CHECK(reader.Rank(rank) == std::vector{big});

    CHECK(reader.ErrorOf(MapDeleteReq{{}, big}) == SERVICE_ERROR::NotYourMap);
    CHECK(author.ErrorOf(MapDeleteReq{{}, big}) == 0);
    CHECK_FALSE(reader.Download(big));
    CHECK(author.Get(QueryOwnMapsReq{}).Maps.size() == 1);
}

TEST_CASE("Neither deleting maps nor changing one's IPv6 address gets round the limits") {
    CHECK(Server::OriginOf("2001:db8:0:1::1") == Server::OriginOf("2001:db8:0:1:ffff::2"));
    CHECK(Server::OriginOf("2001:db8:0:1::1") != Server::OriginOf("2001:db8:0:2::1"));
    CHECK(Server::OriginOf("::ffff:192.0.2.1") != Server::OriginOf("::ffff:192.0.2.2"));

    const ScratchFolder folder;
    const TestService service;
    Client author("author");
    std::optional<int> error;
    for (int round = 0; round < 25 && !error; ++round) {
        error = get<0>(Awaited<std::optional<int>>([&](auto done) { author.UploadMap({{}, 1}, "", "", done); }));
        author.Try(MapDeleteReq{{}, 1});
    }
    CHECK(error == int{SERVICE_ERROR::TooManyAttempts});
}

TEST_CASE("A download is bounded, comes by HTTP only, is a map, and lands in its folder whatever it is called") {
    const ScratchFolder folder;
    const ExpectedLog log{"is refused"};
    CHECK_FALSE(Utils::Deflate(Utils::Inflate(std::string(Utils::MAX_MAP_BYTES + 1, '\0'))));
    CHECK_FALSE(Utils::Deflate(Utils::Inflate("cut short").substr(0, 30)));
    REQUIRE(UserFolder::Write("/private", Utils::Inflate("secret")));
    CHECK_FALSE(CanFetch("file://" + UserFolder::FullPath("/private")));

    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListPlayerSetting.pop_back();
    REQUIRE(UserFolder::CreateFolder("/Map/B"));
    CHECK_FALSE(DownloadedMap::Store("Noise", 1, Noise(500)));
    EditorDataVariable wordy = map;
    wordy.DataControl.MapInfo.assign(1'000'000, 'a');
    CHECK_FALSE(DownloadedMap::Store("Wordy", 1, WriteRecords(wordy)));
    CHECK(DownloadedMap::Store("../..\\up\n", 2, WriteRecords(map)));
    REQUIRE(UserFolder::List("/Map/B", ".map").size() == 1);
    CHECK(UserFolder::Exists("/Map/B/______up_-2.map"));
}

TEST_CASE("After a loss the game connects and logs in again by itself") {
    const ScratchFolder folder;
    TestService service;
    ManagerNet& net = ManagerNet::Instance();
    {
        const Client registered("ada_lovelace");
    }
    net.MakeConnect();
    const std::string notLoggedIn = Word("UI_ERROR_3");
    const auto endsIn = [&](const std::string& outcome) {
        const std::string& tip = ManagerUI::Instance().LastTip();
        ManagerUI::Instance().StartTips("");
        const auto hasEnded = [&] {
            net.QueryMyMaps({{}, [](const MapRankList&) { ManagerUI::Instance().StartTips("served"); }});
            ManagerGlobal::Instance().Update(0);
            return tip == outcome || tip == notLoggedIn;
        };
        return Eventually(hasEnded) && tip == outcome;
    };
    REQUIRE(endsIn(notLoggedIn));
    net.Login("ada_lovelace", TEST_PASSWORD);
    REQUIRE(Eventually([] { return ManagerUI::Instance().LastTip() == Word("UI_WORD_ONLINE_NO_KEYRING"); }));
    REQUIRE(endsIn("served"));
    CHECK(UserFolder::Read("/localdata.txt")->find(TEST_PASSWORD) == std::string::npos);

    service.Stop();
    CHECK(endsIn(Word("UI_ERROR_1")));
    service.Start();
    // The line breaks again in the middle of the login.
    const auto isConnected = [&net] {
        net.Register("", "", {});
        return ManagerUI::Instance().LastTip() == Word("UI_ERROR_4");
    };
    REQUIRE(RunFramesUntil([] { ManagerGlobal::Instance().Update(0); }, isConnected));
    Scheduler::Instance().Update(1);
    service.Stop();
    CHECK(endsIn(Word("UI_ERROR_1")));
    service.Start();
    CHECK(endsIn("served"));

    REQUIRE(Client().Login("ada_lovelace") == 0);
    CHECK(Eventually([&net] { return !net.IsLogin(); }));
    net.Close();
}

TEST_CASE("The first request after a service has come up late reaches it") {
    const ScratchFolder folder;
    TestService service;
    service.Stop();
    ManagerNet& net = ManagerNet::Instance();
    ManagerUI& ui = ManagerUI::Instance();
    const auto tipAfterRequest = [&] {
        ui.StartTips("");
        net.QueryMyMaps({});
        REQUIRE(Eventually([&ui] { return !ui.LastTip().empty(); }));
        return ui.LastTip();
    };
    net.Logout();  // which connects, but does not log in by itself
    CHECK(tipAfterRequest() == Word("UI_ERROR_1"));
    service.Start();
    CHECK(tipAfterRequest() == Word("UI_ERROR_3"));  // the service's own answer: nobody has logged in
    net.Close();
}

TEST_CASE("The stored account logs in by itself, but not after a logout and not in place of a new account") {
    const ScratchFolder folder;
    TestService service;
    ManagerNet& net = ManagerNet::Instance();
    ManagerUI& ui = ManagerUI::Instance();
    // Timers stand still meanwhile.
    const auto awaitError = [&](const char* key) {
        ui.StartTips("");
        const auto ask = [&net] {
            net.QueryMyMaps({});
            ManagerGlobal::Instance().Update(0);
        };
        REQUIRE(RunFramesUntil(ask, [&] { return ui.LastTip() == Word(key); }));
    };
    const auto enrol = [&net](const std::string& account) {
        Awaited<>([&](auto done) { net.Register(account, TEST_PASSWORD, {{}, done}); });
    };
    net.MakeConnect();
    awaitError("UI_ERROR_3");
    enrol("ada_lovelace");
    net.Login("ada_lovelace", TEST_PASSWORD);
    REQUIRE(Eventually([&net] { return net.IsLogin(); }));

    net.Logout();
    awaitError("UI_ERROR_3");
    Scheduler::Instance().Update(5);
    for (int step = 0; step < 3; ++step) awaitError("UI_ERROR_3");
    CHECK_FALSE(net.IsLogin());

    net.MakeConnect();
    REQUIRE(Eventually([&net] { return net.IsLogin(); }));
    enrol("charles_babbage");
    CHECK_FALSE(net.IsLogin());

    // A line that breaks at once would bring a tip with every attempt, in the middle of a game.
    net.MakeConnect();
    awaitError("UI_ERROR_3");
    service.Stop();
    awaitError("UI_ERROR_1");
    ui.StartTips("");
    Scheduler::Instance().Update(5);
    CHECK(ui.LastTip().empty());
    net.Close();
}

TEST_CASE("A password that a file still holds logs in, and without a keyring it stays there") {
    const ScratchFolder folder;
    const TestService service;
    {
        const Client registered("ada_lovelace");
    }
    const LocalSetting setting{
        .EditorMapVersion = ConfigGame::VERSION_NUMBER, .Account = "ada_lovelace", .Password = TEST_PASSWORD};
    REQUIRE(UserFolder::Write("/localdata.txt", WriteRecords(PlayerLocalData{setting})));
    ManagerLocalData::Instance().Init();
    CHECK(UserFolder::Read("/localdata.txt")->find(TEST_PASSWORD) != std::string::npos);

    ManagerNet::Instance().MakeConnect();
    CHECK(Eventually([] { return ManagerNet::Instance().IsLogin(); }));
    CHECK(UserFolder::Read("/localdata.txt")->find(TEST_PASSWORD) == std::string::npos);
    ManagerNet::Instance().Close();
}

TEST_CASE("A map follows its service to another address, labelled as binary") {
    const ScratchFolder folder;
    const TestService service;
    Client author("author");
    RawSocket listener;
    const std::string elsewhere = Format("http://127.0.0.1:{0}/", listener.Listen());
    const std::string url = author.Get(UploadMapStartReq{{}, 1}).Url;

    std::string request(5000, '\0');
    const std::jthread redirecting([&] {
        const int peer = accept(listener.Socket, nullptr, nullptr);
        request.resize(std::max<ssize_t>(recv(peer, request.data(), request.size(), 0), 0));
        const std::string answer = Format("HTTP/1.1 302 Found\r\nLocation: {0}\r\nContent-Length: 0\r\n\r\n", url);
        send(peer, answer.data(), answer.size(), MSG_NOSIGNAL);
        close(peer);
    });
    WebClient client(author.Setting);
    CHECK(get<0>(Awaited<bool>([&](auto done) { client.UploadData(elsewhere, "map", done); })));
    CHECK(author.ErrorOf(UploadMapEndReq{{}, 1}) == 0);
    CHECK(request.find("Content-Type: application/octet-stream\r\n") != request.npos);
}

TEST_CASE("Ten thousand requests from another thread are all answered") {
    const ScratchFolder folder;
    const TestService service;
    Client client;
    int sum = 0;
    const std::jthread sender([&] {
        for (int id = 0; id < 10'000; ++id) client.Ask(TestReq{{}, id}, [&sum](int, TestResp echo) { sum += echo.Id; });
    });
    CHECK(Eventually([&sum] { return sum == 49'995'000; }));
}

TEST_CASE("Hostile and cut requests end only their own connection") {
    const ScratchFolder folder;
    const TestService service;
    Client honest;
    const std::string& pattern = honest.Setting.VerifyPattern;
    const std::string sound = RequestFrame{TestReq::ID, 1, "\x08\x01"}.Write(pattern);
    for (const std::string& bytes :
         {Noise(5000), sound.substr(0, 18), "\xFF\xFF\xFF\x7F" + sound,
          RequestFrame{TestReq::ID, 1, "x"}.Write("other"),
          RequestFrame{LoginAccountReq::ID, 1, Noise(99)}.Write(pattern), "GET " + Noise(9000), "GET \r\n\r\n"s,
          "GET /download/../service.db HTTP/1.1\r\n\r\n"s, "POST /upload/1 HTTP/1.1\r\nContent-Length: -5\r\n\r\n"s}) {
        RawSocket hostile(honest.Setting.Port);
        REQUIRE(connect(hostile.Socket, hostile.Place(), hostile.Size) == 0);
        send(hostile.Socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        shutdown(hostile.Socket, SHUT_WR);
        std::string answer(200, '\0');
        recv(hostile.Socket, answer.data(), answer.size(), MSG_WAITALL);
        CHECK(answer.find("200 OK") == answer.npos);
        CHECK(honest.Get(TestReq{{}, 7}).Id == 7);
    }
}

TEST_CASE("Hostile and cut replies leave no request waiting") {
    RawSocket listener;
    const int port = listener.Listen();
    const ExpectedLog log{"failed"};

    const std::string sound = MessageData{.Sid = 2, .Data = "\x08\x01"}.Write();
    for (const std::string& bytes : {Noise(70'000), sound.substr(0, 9), "\x02\0ab"s + sound, "\xFF\xFF" + sound,
                                     "\x06\0\0\0\0\x80\0\0"s, MessageData{.Sid = 2, .Data = "\x0A\x7F"}.Write()}) {
        Client client(ServiceSetting{.Address = "127.0.0.1", .Port = port});
        const int peer = accept(listener.Socket, nullptr, nullptr);
        int error = 0;
        client.Ask(TestReq{{}, 1}, [&error](int code, TestResp) { error = code; });
        send(peer, bytes.data(), bytes.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
        shutdown(peer, SHUT_WR);
        CHECK(Eventually([&error] { return error != 0; }));
        close(peer);
    }
}

TEST_CASE("An error without a text of its own is shown by its number, and so is a refused download") {
    const ScratchFolder folder;
    RawSocket listener;
    const int port = listener.Listen();
    REQUIRE(UserFolder::Write(ServiceSetting::FILE_NAME, Format("address = 127.0.0.1\nport = {0}", port)));
    ManagerNet& net = ManagerNet::Instance();
    net.Logout();  // which connects, but does not log in by itself
    int peer = accept(listener.Socket, nullptr, nullptr);
    RecvQueue received;
    const auto answer = [&](int msgId, int error, const std::string& payload = {}) {
        char bytes[1000];
        std::optional<RequestFrame> request;
        while (!(request = received.TakeRequest(ServiceSetting().VerifyPattern)) || request->MsgId != msgId)
            if (!request)
                received.Write({bytes, static_cast<std::size_t>(std::max(recv(peer, bytes, sizeof bytes, 0), 0L))});
        const std::string response = MessageData{.Sid = request->Sid, .Error = error, .Data = payload}.Write();
        send(peer, response.data(), response.size(), MSG_NOSIGNAL);
    };
    ManagerUI& ui = ManagerUI::Instance();
    net.QueryMyMaps({});
    answer(QueryOwnMapsReq::ID, 99);
    CHECK(Eventually([&ui] { return ui.LastTip() == "network error [99]"; }));
    net.DownloadMap({.mapID = 1}, {});
    answer(DownloadReq::ID, SERVICE_ERROR::NoSuchMap);
    CHECK(Eventually([&ui] { return ui.LastTip() == "network error [10]"; }));
    net.Close();
    close(peer);

    Client client;
    peer = accept(listener.Socket, nullptr, nullptr);
    std::optional<int> error;
    client.Ask(UploadMapEndReq{{}, 1}, [&error](int code, EmptyResp) { error = code; });
    answer(UploadMapEndReq::ID, 0, "\x0A\x7F");
    CHECK(Eventually([&error] { return error == 0; }));
    close(peer);
}

TEST_CASE("With TLS the game talks only to a server whose certificate it trusts and whose name fits") {
    const ScratchFolder folder;
    const std::string command = Format(
        "cd '{0}' && openssl req -x509 -newkey ed25519 -nodes -subj /CN=test -addext subjectAltName=IP:127.0.0.1 "
        "-keyout key.pem -out trusted.pem 2>/dev/null && openssl req -x509 -newkey ed25519 -nodes -subj /CN=test "
        "-addext subjectAltName=IP:127.0.0.1 -keyout unused.pem -out other.pem 2>/dev/null",
        UserFolder::FullPath("/"));
    REQUIRE(std::system(command.c_str()) == 0);
    const TestService service("certificate = trusted.pem\nprivate key = key.pem");
    Client client("ada_lovelace");
    const std::string bytes = Noise(100'000);
    client.Upload(1, bytes);
    CHECK((client.Download(1) == bytes));

    const auto fetch = [&client](const std::string& host, const std::string& certificate) {
        const std::string url = ReplaceAll(client.Get(DownloadReq{{}, 1}).Url, "https://127.0.0.1", "https://" + host);
        return CanFetch(url, UserFolder::FullPath(certificate));
    };
    CHECK(fetch("127.0.0.1", "/trusted.pem"));
    CHECK_FALSE(fetch("127.0.0.1", "/other.pem"));
    CHECK_FALSE(fetch("localhost", "/trusted.pem"));
    const ExpectedLog log{"is not understood"};
    for (const auto& [line, scheme] : {std::pair("", "https"), {"tls = off", "http"}, {"tls = perhaps", "https"}}) {
        CHECK(ServiceSetting::Parse(Format("address = maps.example.org\n{0}", line), "").Url() ==
              Format("{0}://maps.example.org:20011", scheme));
    }
}

TEST_CASE("Minors may play in one hour of weekends and holidays") {
    const auto mayPlay = [](int weekday, int month, int day, int hour) {
        return ManagerAntiAddiction::IsPlayTime(
            {.tm_hour = hour, .tm_mday = day, .tm_mon = month - 1, .tm_wday = weekday});
    };
    for (int weekday = 0; weekday < 7; ++weekday) CHECK(mayPlay(weekday, 3, 10, 20) == (weekday == 0 || weekday > 4));
    CHECK_FALSE(mayPlay(6, 3, 10, 21));
    CHECK(mayPlay(3, 1, 31, 20));
    CHECK(mayPlay(3, 10, 7, 20));
    CHECK_FALSE(mayPlay(3, 10, 8, 20));
}
