import { normalizeTrimmed } from './typed-digits';

export const PASSWORD_MIN = 10;
export const PASSWORD_MAX = 200;
export const EMAIL_MAX = 254;

/** An e-mail address as accounts are found by it. */
export const normalEmail = (email: string): string => normalizeTrimmed(email).toLowerCase();
