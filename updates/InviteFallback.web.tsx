/** The browser is here already, and always shows the newest version. */
export const InviteFallback = () => null;
