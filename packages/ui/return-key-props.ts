/** A phone puts its keyboard away when the last field is done. */
export const returnKeyProps = {};
