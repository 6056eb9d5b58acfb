/** A change of points with its sign, which stays on the left of the digits in Arabic too. */
export function formatSigned(value: number): string {
  const whole = Math.round(value) || 0;
  const sign = whole > 0 ? '+' : whole < 0 ? '\u2212' : '';
  return `\u2066${sign}${Math.abs(whole)}\u2069`;
}
