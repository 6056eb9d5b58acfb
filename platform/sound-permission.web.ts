/** Browsers refuse all sound until the user has touched the page, also when a link has opened it. */
export const mayPlaySound = (): boolean => navigator.userActivation?.hasBeenActive ?? true;
