/** Nothing to set: a phone hides its keyboard when the user has finished the last field. */
export const returnKeyProps = {};
