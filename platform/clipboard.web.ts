/** Fails when the browser refuses; the caller tells the user. */
export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    if (!copyFromField(text)) throw new Error('clipboard_refused');
  }
}

export const pastedText = async (): Promise<string> => navigator.clipboard.readText();

const MOVES = ['focus', 'focusin', 'blur', 'focusout'];
const hide = (event: Event) => event.stopImmediatePropagation();

/**
 * Browsers inside other apps copy only what is marked in a field. Nobody hears that the focus goes
 * there and back: an open dialog would take it away before anything is copied.
 */
function copyFromField(text: string): boolean {
  const focused = document.activeElement as HTMLElement | null;
  const field = document.createElement('textarea');
  field.value = text;
  // Or the phone's keyboard comes up.
  field.readOnly = true;
  Object.assign(field.style, { position: 'fixed', top: '0', opacity: '0' });
  MOVES.forEach((move) => addEventListener(move, hide, true));
  try {
    document.body.append(field);
    field.select();
    return document.execCommand('copy');
  } finally {
    field.remove();
    focused?.focus({ preventScroll: true });
    MOVES.forEach((move) => removeEventListener(move, hide, true));
  }
}
