const arrows: Record<string, { x: number; y: number }> = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
};

const middle = (element: Element) => {
  const { left, right, top, bottom } = element.getBoundingClientRect();
  return { x: (left + right) / 2, y: (top + bottom) / 2 };
};

/**
 * Finds the nearest choice in a direction by its place on the screen, as rows run from right to
 * left in Arabic.
 */
function neighbour(from: Element, choices: HTMLElement[], way: { x: number; y: number }) {
  const here = middle(from);
  const ahead = choices.flatMap((choice) => {
    const { x, y } = middle(choice);
    const along = (x - here.x) * way.x + (y - here.y) * way.y;
    const aside = Math.abs((x - here.x) * way.y) + Math.abs((y - here.y) * way.x);
    return along > 1 ? [{ choice, distance: along + 3 * aside }] : [];
  });
  return ahead.sort((one, other) => one.distance - other.distance)[0]?.choice;
}

const CHOSEN = '[aria-checked="true"], [aria-pressed="true"], [aria-selected="true"]';
const GROUP = '[role="radiogroup"], [role="toolbar"], [role="tablist"]';
const CHOICE =
  '[role="radiogroup"] [role="radio"], [role="toolbar"] [role="button"], [role="tablist"] [role="tab"]';

const choicesAround = (target: EventTarget | null) => {
  if (!(target instanceof HTMLElement) || !target.matches(CHOICE)) return null;
  const group = target.closest(GROUP)!;
  return { group, target, choices: Array.from(group.querySelectorAll<HTMLElement>(CHOICE)) };
};

/** Lets the tab key stop once at a group of choices, and the arrow keys move within it. */
export function moveBetweenChoices(): void {
  document.addEventListener('keydown', (event) => {
    const around = choicesAround(event.target);
    if (!around) return;
    const { target, choices } = around;
    if (event.key === 'Tab') {
      // Moves to the last choice or, with the shift key, to the first, from where the browser
      // itself goes on to the next control.
      choices.at(event.shiftKey ? 0 : -1)?.focus({ preventScroll: true });
    } else if (event.key in arrows) {
      event.preventDefault();
      neighbour(target, choices, arrows[event.key])?.focus();
    }
  });
  document.addEventListener('focusin', ({ target, relatedTarget }) => {
    const around = choicesAround(target);
    const cameByKey = around?.target.matches(':focus-visible');
    if (!around || !cameByKey || around.group.contains(relatedTarget as Node | null)) return;
    around.choices.find((choice) => choice.matches(CHOSEN))?.focus();
  });
}
