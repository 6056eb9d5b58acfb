/** The phone could not store something because its disk is full. */
export class DiskFull extends Error {}
