/*
 * Gets a spoken clip from a speech service over HTTP. PostApi shapes the request for the chosen
 * engine, Poster sends it, Corps waits for the body and Lire decodes it. Failure and cancellation
 * both travel as an empty string, which ends as a null clip.
 */
#include "Scripts/Audio/ParolePrompteur.h"

#include <fmt/format.h>

#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/audio/AudioClip.h"
#include "engine/net/Http.h"

using P = ParolePrompteur;

P::Demande P::PostApi(const std::string& txt, bool forStream) const {
    const bool unreal = tts_engine == TTSEndpoint::UNREAL;
    const char* service = unreal ? "ParoleUnreal" : "ParoleOpenAi";
    const std::string site = hote.empty() ? BuildSettings::Service(service, "Hote") : hote;
    // Address and key go together: cle counts only when hote is set, otherwise both come from the
    // build.
    const std::string secret = hote.empty() ? BuildSettings::Service(service, "Cle") : cle;
    if (!unreal)
        return {site + "/v1/audio/speech",
                Json::Object({{"input", txt}, {"model", "tts-1"}, {"voice", "fable"}, {"response_format", "mp3"}, {"vitesse", "1"}}).Write(), secret};
    // The reply to /stream is read as the sound itself, the one to /speech as JSON whose OutputUri
    // names the file to fetch.
    return {site + (forStream ? "/stream" : "/speech"),
            Json::Object({{"Text", txt}, {"VoiceId", "Dan"}, {"Bitrate", "64k"}, {"Speed", fmt::format("{}", speed)},
                          {"Pitch", fmt::format("{}", pitch)}, {"Codec", "libmp3lame"}}).Write(), secret};
}

/// The reply's body; empty after a failure.
static Task<std::string> Corps(std::shared_ptr<HttpRequest> www, CancelToken token) {
    www->Send();
    // Polled once a frame, so the game keeps running; a cancelled token ends the wait with an
    // empty body.
    while (!www->Done())
        if (!co_await NextFrame().Unless(token)) co_return "";
    co_return www->Error().empty() ? www->Body() : "";
}

static Task<std::string> Poster(P::Demande demande, CancelToken token) {
    // An empty site leaves the bare path, such as /v1/audio/speech, and nothing is sent.
    if (demande.url.starts_with('/')) co_return "";  // this build names no service
    auto www = std::make_shared<HttpRequest>(demande.url);
    www->AddHeader("Content-Type", "application/json");
    www->AddHeader("Authorization", "Bearer " + demande.cle);
    www->SetBody(demande.corps);
    co_return co_await Corps(www, token);
}

static P::Clip Lire(const std::string& nom, const std::string& son) { return son.empty() ? nullptr : AudioClip::FromBytes(nom, son); }

Task<P::Clip> P::GetSound(std::string, CancelToken) { co_return nullptr; }

Task<P::Clip> P::GetSoundStream(std::string txt, CancelToken tokenCancel) {
    co_return Lire("parole", co_await Poster(PostApi(txt, true), tokenCancel));
}

Task<P::Clip> P::GetSoundNOStream(std::string txt, CancelToken tokenCancel) {
    const std::string reponse = co_await Poster(PostApi(txt, false), tokenCancel);
    const std::string url = reponse.empty() ? "" : ExtensionsDico::GetString(Json::Read(reponse), "OutputUri");
    // This second request carries no Authorization header.
    co_return url.empty() ? nullptr : co_await LoadMusicStream(url, tokenCancel);
}

Task<P::Clip> P::LoadMusicStream(std::string url, CancelToken tokenCancel) {
    // An address of another form, such as a bare path, gives no clip.
    if (!url.starts_with("https://") && !url.starts_with("http://")) co_return nullptr;
    co_return Lire(url, co_await Corps(std::make_shared<HttpRequest>(url), tokenCancel));
}
