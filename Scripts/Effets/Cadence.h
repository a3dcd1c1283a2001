#pragma once
class Component;

// What behaviours share that run on times given in their templates.

/// Moves a phase from 0 to END and back, turning at both.
void AllerRetour(float& phase, bool& up, float step, float end);

/// Whether something can run that long, again and again. Otherwise it stands still, and the log says so.
bool PeutDurer(const Component& who, const char* field, float seconds);
