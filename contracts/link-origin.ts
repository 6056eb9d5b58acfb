/** Whether links to this origin may be given away. Plain HTTP is for trying things out at home. */
export function isLinkOrigin({ protocol, hostname, username, password }: URL): boolean {
  if (username || password) return false;
  return (
    protocol === 'https:' ||
    (protocol === 'http:' && (hostname === 'localhost' || hostname === '127.0.0.1'))
  );
}
