#include "Scripts/Utilities/ImageLoader.h"

void ImageLoader::AddToLoad(const std::string&, const Action<Shared<Texture>>& onComplete) { onComplete(nullptr); }
void ImageLoader::RemoveAll() {}
