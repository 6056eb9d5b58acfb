import { type TurboModule, TurboModuleRegistry } from 'react-native';

/** What `tools/native/PasswordManager.kt` does. */
interface PasswordManager extends TurboModule {
  offerToSave(): void;
}

/**
 * Has the phone offer to save the password that the service has just accepted. By itself, Android
 * does not up to version 14 if the form was disabled when it closed, and some password managers
 * never do.
 */
export const offerToSavePassword = (): void =>
  TurboModuleRegistry.get<PasswordManager>('PasswordManager')?.offerToSave();
