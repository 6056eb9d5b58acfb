/**
 * Codes contain neither the letter O nor the digits 0 and 1, which are easily mistaken for others.
 */
const GUEST_LINK = /^https?:\/\/[^/?#@\s]+\/s\/[A-NP-Z2-9]{8}$/;

/**
 * Returns a link for guests, and throws for any other: the host's own link must never be sent
 * around.
 */
export function guestLinkOnly(url: string): string {
  if (!GUEST_LINK.test(url)) throw new Error('not_a_guest_link');
  return url;
}

type Invitation = { name: string; when: string; url: string };

/** Fills in the message that is sent with the link. */
export function inviteMessage(text: string, { name, when, url }: Invitation): string {
  const values: Record<string, string> = {
    name: name.trim(),
    when: when.trim(),
    url: guestLinkOnly(url),
  };
  return text.replace(/\{(name|when|url)\}/g, (_place, key: string) => values[key]!);
}
