/** A phone's keyboard is on the screen, where its return key is pressed to make it disappear. */
export const hasKeyboard: boolean = false;
