#pragma once

#include <optional>
#include <string>
#include <tuple>
#include <vector>

#include "core/ManagerGlobal.h"
#include "engine/Scheduler.h"
#include "game/TestService.h"
#include "online/requests/NetworkModel.h"

inline constexpr const char* TEST_PASSWORD = "open sesame";

inline bool Eventually(const auto& isDone) {
    const auto runFrame = [] {
        ManagerGlobal::Instance().Update(0.05f);
        Scheduler::Instance().Update(0.05f);
    };
    return RunFramesUntil(runFrame, isDone);
}

// What `start` hands to the callback that it is given.
template <class... Values>
std::tuple<Values...> Awaited(const auto& start) {
    std::optional<std::tuple<Values...>> result;
    start([&result](const Values&... values) { result.emplace(values...); });
    REQUIRE(Eventually([&result] { return result.has_value(); }));
    return *result;
}

// One more player at the service.
struct Client : NetworkModel {
    explicit Client(const ServiceSetting& setting = ServiceSetting::OfUser()) : NetworkModel(setting) {
        Connect();
        REQUIRE(Eventually([this] { return IsConnected(); }));
    }

    explicit Client(const std::string& account) : Client() {
        REQUIRE(Register(account) == 0);
        REQUIRE(Login(account) == 0);
    }

    int Register(const std::string& account, const std::string& password = TEST_PASSWORD) {
        return get<0>(
            Awaited<int, RegisterAccountResp>([&](auto done) { SendRegisterAccount({{}, account, password}, done); }));
    }

    int Login(const std::string& account, const std::string& password = TEST_PASSWORD,
              const std::string& device = "home") {
        return get<0>(Awaited<int, LoginAccountResp>(
            [&](auto done) { SendLogin({{}, "", account, "", device, password}, done); }));
    }

    template <class Req>
    auto Try(const Req& request) {
        return Awaited<int, typename Req::Response>([&](auto done) { Ask(request, done); });
    }
    int ErrorOf(const auto& request) { return get<0>(Try(request)); }
    auto Get(const auto& request) { return get<1>(Try(request)); }

    void Upload(int64_t id, const std::string& bytes, const std::string& text = "Map") {
        REQUIRE_FALSE(get<0>(
            Awaited<std::optional<int>>([&](auto done) { UploadMap({{}, id, text, text}, "a &c", bytes, done); })));
    }

    std::optional<std::string> Download(int64_t id) {
        return get<1>(Awaited<int, std::optional<std::string>>([&](auto done) { DownloadMap(id, done); }));
    }

    std::vector<int64_t> Rank(MAP_RANK rank) {
        const auto [error, list] = Awaited<int, MapRankList>([&](auto done) { AskForRank(rank, done); });
        std::vector<int64_t> ids;
        for (const MapRankInfo& map : list.Ranks) ids.push_back(map.mapID);
        return ids;
    }
};
