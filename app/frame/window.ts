/** Below this height the frame gives the screens all the room it can. */
export const SHORT_WINDOW = 560;
