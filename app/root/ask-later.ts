/**
 * Always false on a phone: the installed app asks about an account at its first start, however it
 * was opened.
 */
export const canAskLater = async (): Promise<boolean> => false;
