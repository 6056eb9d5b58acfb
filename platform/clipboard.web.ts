import { failure } from '@/contracts/refusals';

/** Throws if the browser refuses, so that the caller can tell the user. */
export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    if (!copyFromField(text)) throw failure('not_shared');
  }
}

export const pastedText = async (): Promise<string> => navigator.clipboard.readText();

const MOVES = ['focus', 'focusin', 'blur', 'focusout'];
const hide = (event: Event) => event.stopImmediatePropagation();

/**
 * Copies from a text field, as the browsers inside other apps only copy selected text. The focus
 * events are hidden, because an open dialog would take the focus back before the text is copied.
 */
function copyFromField(text: string): boolean {
  const focused = document.activeElement as HTMLElement | null;
  const field = document.createElement('textarea');
  field.value = text;
  // Keeps the phone's keyboard from opening.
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
