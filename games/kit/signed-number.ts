/** A score as a whole number, its minus sign kept on the left of the digits in Arabic too. */
export function signedNumber(value: number): string {
  const whole = Math.round(value);
  return whole < 0 ? `\u2066\u2212${-whole}\u2069` : String(whole);
}
