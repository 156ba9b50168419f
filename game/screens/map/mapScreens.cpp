
void mapScreens() {}
