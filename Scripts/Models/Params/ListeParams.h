#pragma once
#include <vector>

/// A list that the server may leave out: it reads as an empty one, and only the written form tells the difference.
template <class T>
class ListeParams : public std::vector<T> {
public:
    ListeParams() = default;
    ListeParams(std::vector<T> liste) : std::vector<T>(std::move(liste)), presente_(true) {}
    bool EstAbsente() const { return !presente_ && this->empty(); }

private:
    bool presente_ = false;
};
