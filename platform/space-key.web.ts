const PRESSED_BY_SPACE = ['switch', 'radio', 'checkbox', 'tab'];

/** Lets the space key press what the user expects it to press; the library answers it on buttons only. */
export function answerSpaceKey(): void {
  document.addEventListener('keydown', (event) => {
    const { target } = event;
    if (event.key !== ' ' || !(target instanceof HTMLElement)) return;
    if (!PRESSED_BY_SPACE.includes(target.getAttribute('role') ?? '')) return;
    event.preventDefault();
    target.click();
  });
}
