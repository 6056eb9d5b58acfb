/** In a browser there are no notices, so nothing has to be checked in the background. */
export const onBackgroundCheck = () => undefined;
export const planBackgroundCheck = async () => undefined;
