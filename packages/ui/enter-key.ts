import type { TextInputSubmitEditingEvent } from 'react-native';

/** A phone's keyboard is on the screen, where its return key is pressed to make it disappear. */
export const hasKeyboard: boolean = false;

/** A phone reports its return key only once. */
export const isHeldDown = (_event: TextInputSubmitEditingEvent): boolean => false;
