/**
 * In a window lower than this, the header and the tabs shrink to leave more room for the screen.
 */
export const SHORT_WINDOW = 680;
