/**
 * Not needed in the browser, because it only offers to open the invitation there or to update the
 * phone's app.
 */
export const InviteFallback = () => null;
