// Plays the game through its screens, by input events alone.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <optional>
#include <stdexcept>
#include <vector>

#include "autoplay/Runs.h"
#include "autoplay/Session.h"
#include "engine/base/Numbers.h"

namespace {

constexpr const char* USAGE = R"(usage: autoplay game|defeat|challenges|campaign|random [options]
  game               a whole skirmish, from the first start to the win and back to the menu
  defeat             a skirmish that is lost
  challenges         the first stages of both challenges
  campaign           the first stories and the first battle
  random             random taps, drags and keys
  --pictures FOLDER  for a picture of each station of the game, and of the screen after a fault
  --seed N           of the map and the input (1); a random run also depends on how fast the computer players think
  --actions N        how long the random run is (1000)
  --minutes N        the same by the clock
  --in PLACE         where the random run plays: Skirmish (the default), Challenge, Editor or Encyclopedia
  --touch            with a finger in place of the mouse
)";

// An empty `Minutes` leaves the length of the random run to `Actions`. Once it is set, `Actions`
// is ignored.
struct Request {
    std::string Run;
    SessionOptions Options;
    PLAYGROUND Playground = PLAYGROUND::Skirmish;
    int Actions = 1000;
    std::optional<int> Minutes;
};

// Comes back empty for an unknown run, an unknown option, a missing value or one that does not
// parse, and `main` answers each of these with the usage. An option given twice keeps its last
// value.
std::optional<Request> ReadRequest(const std::vector<std::string>& words) {
    constexpr std::string_view RUNS[] = {"game", "defeat", "challenges", "campaign", "random"};
    if (words.empty() || std::ranges::count(RUNS, words[0]) == 0) return {};
    Request request;
    request.Run = words[0];
    for (std::size_t i = 1; i < words.size(); ++i) {
        const std::string& option = words[i];
        // This option has no value, so it is tested before `i` moves on to one. With the words
        // "random --seed", `i` goes from 1 to 2, which is the size, and the request is refused.
        if (option == "--touch") {
            request.Options.IsTouch = true;
        } else if (++i == words.size()) {
            return {};
        } else if (option == "--pictures") {
            request.Options.PictureFolder = words[i];
        } else if (const std::optional<PLAYGROUND> place = ParseEnum<PLAYGROUND>(words[i]); place && option == "--in") {
            request.Playground = *place;
        } else if (const std::optional<int> number = ParseInt32(words[i]); number && option == "--seed") {
            // `number` stays in scope for the branches below, so one parse serves all three
            // options.
            request.Options.Seed = *number;
        } else if (number && option == "--actions") {
            request.Actions = *number;
        } else if (number && option == "--minutes") {
            request.Minutes = number;
        } else {
            return {};
        }
    }
    return request;
}

void Play(Session& session, const Request& request) {
    // `ReadRequest` lets five words through, so whatever passes these four tests is "random".
    if (request.Run == "game") return PlayWholeGame(session);
    if (request.Run == "defeat") return PlayDefeat(session);
    if (request.Run == "challenges") return PlayChallenges(session);
    if (request.Run == "campaign") return PlayCampaign(session);
    using Clock = std::chrono::steady_clock;
    // Without `--minutes` this is simply now, and the condition below does not look at it.
    const auto end = Clock::now() + std::chrono::minutes(request.Minutes.value_or(0));
    PlayRandomInput(session, request.Playground, request.Options.Seed,
                    [&](int actions) { return request.Minutes ? Clock::now() < end : actions < request.Actions; });
}

}  // namespace

int main(int argc, char** argv) {
    const std::optional<Request> request = ReadRequest({argv + 1, argv + argc});
    if (!request) {
        std::fputs(USAGE, stderr);
        return 2;
    }
    Log::Least = LOG_LEVEL::Warning;
    // Stands outside the `try`, because the handler still needs the session for its last picture.
    Session session(request->Options);
    try {
        Play(session, *request);
    } catch (const std::runtime_error& fault) {
        // The seed is printed even if it is the default, since `--seed` takes it to bring back the
        // same map and input.
        std::fprintf(stderr, "autoplay, seed %d: %s\n", request->Options.Seed, fault.what());
        session.TakePicture("fault");
        return 1;
    }
}
