/** Not needed in the browser, which always shows the newest version. */
export const InviteFallback = () => null;
