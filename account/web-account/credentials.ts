export const PASSWORD_MIN = 10;
export const PASSWORD_MAX = 200;
export const EMAIL_MAX = 254;

export const normalEmail = (email: string) => email.trim().toLowerCase();

export const isEmailAddress = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/** What is wrong with a typed e-mail address and password, or null. */
export function validateWebAccountInput(
  email: string,
  password: string,
): 'invalid' | 'weakPassword' | null {
  const address = normalEmail(email);
  if (address.length > EMAIL_MAX || !isEmailAddress(address)) return 'invalid';
  if (password.length < PASSWORD_MIN) return 'weakPassword';
  return password.length > PASSWORD_MAX ? 'invalid' : null;
}
