import { normalizeTrimmed } from './typed-digits';

export const PASSWORD_MIN = 10;
export const PASSWORD_MAX = 200;
export const EMAIL_MAX = 254;

/** Returns the form of an e-mail address in which accounts are stored and looked up. */
export const normalEmail = (email: string): string => normalizeTrimmed(email).toLowerCase();
