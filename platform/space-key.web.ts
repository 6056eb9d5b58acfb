const PRESSED_BY_SPACE = ['switch', 'radio', 'checkbox', 'tab'];

/**
 * Lets the space key press switches, choices and tabs, as users expect. React Native for the web
 * only supports it on buttons.
 */
export function answerSpaceKey(): void {
  document.addEventListener('keydown', (event) => {
    const { target } = event;
    if (event.key !== ' ' || !(target instanceof HTMLElement)) return;
    if (!PRESSED_BY_SPACE.includes(target.getAttribute('role') ?? '')) return;
    event.preventDefault();
    target.click();
  });
}
