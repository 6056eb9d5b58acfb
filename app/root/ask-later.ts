/** The installed app asks about an account at its first start, however it was opened: see the twin. */
export const canAskLater = async (): Promise<boolean> => false;
