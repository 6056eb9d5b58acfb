/** Codes have no letter O and no 1: read out, they would be taken for something else. */
const GUEST_LINK = /^https?:\/\/[^/?#@\s]+\/s\/[A-NP-Z2-9]{8}$/;

/** Lets only links pass that guests may have: the host's own links must never be sent around. */
export function guestLinkOnly(url: string): string {
  if (!GUEST_LINK.test(url)) throw new Error('not_a_guest_link');
  return url;
}

type Invitation = { name: string; when: string; url: string };

/** Fills the text that goes out with the link. */
export function inviteMessage(text: string, { name, when, url }: Invitation): string {
  const values: Record<string, string> = {
    name: name.trim(),
    when: when.trim(),
    url: guestLinkOnly(url),
  };
  return text.replace(/\{(name|when|url)\}/g, (_place, key: string) => values[key]!);
}
