/// Called once when the program has started and its static state has its start values.
void StartGame() {}
