/**
 * An error whose fixed message replaces any text given to its constructor.
 */
export class DiskFull extends Error {
  override readonly message = 'The phone’s disk is full';
}
