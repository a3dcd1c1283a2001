#pragma once
#include <memory>
#include <string>

#include "engine/core/Task.h"
#include "engine/core/Wait.h"

class AudioClip;
class HttpRequest;

enum class TTSEndpoint { OPEN_AI, UNREAL };

/// Asks an outside service to speak a text. The build's settings name the services and their keys; without them, and after
/// any failure, there is no clip. The game asks for no voice yet.
class ParolePrompteur {
public:
    using Clip = std::shared_ptr<const AudioClip>;

    TTSEndpoint tts_engine = TTSEndpoint::OPEN_AI;
    float pitch = 1.25f, speed = 0.15f;  ///< for UNREAL
    std::string hote, cle;               ///< of the service, in place of the build's

    /// What the prompter asks: never a clip, so that it reads at its own pace.
    Task<Clip> GetSound(std::string txt, CancelToken tokenCancel);

    // The requests, for who wants a voice

    Task<Clip> GetSoundStream(std::string txt, CancelToken tokenCancel);
    Task<Clip> GetSoundNOStream(std::string txt, CancelToken tokenCancel);  ///< the service names a file, which is then fetched
    Task<Clip> LoadMusicStream(std::string url, CancelToken tokenCancel);

    /// Address, and body as JSON text, of a request.
    struct Demande {
        std::string url, corps, cle;
    };
    Demande PostApi(const std::string& txt, bool forStream) const;
};
