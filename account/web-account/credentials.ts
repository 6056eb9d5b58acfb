import { EMAIL_MAX, normalEmail, PASSWORD_MAX, PASSWORD_MIN } from '@/contracts/credentials';

export const isEmailAddress = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/** Returns what is wrong with a typed e-mail address and password, or null. */
export function validateWebAccountInput(
  email: string,
  password: string,
): 'invalid' | 'weakPassword' | null {
  const address = normalEmail(email);
  if (address.length > EMAIL_MAX || !isEmailAddress(address)) return 'invalid';
  if (password.length < PASSWORD_MIN) return 'weakPassword';
  return password.length > PASSWORD_MAX ? 'invalid' : null;
}
