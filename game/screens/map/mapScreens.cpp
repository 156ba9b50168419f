void mapScreens() {} // no page of the map opens by name
