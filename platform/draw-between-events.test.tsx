/*
 * Runs React Native's own renderer against a made-up phone, to see that `drawBetweenEvents` lets
 * waiting microtasks run between events that arrive in one go. The first test mounts a form, sends
 * it events without a pause and counts the draws. The second puts a plain list in place of the
 * microtask queue and emits a touch itself. In both, the globals must be set before
 * `drawBetweenEvents` is called, as it wraps the queue it finds.
 */
import { waitFor } from '@testing-library/react-native';
import { createElement, useState } from 'react';

import { drawBetweenEvents } from './draw-between-events';

jest.mock('react-native/src/private/webapis/dom/nodes/specs/NativeDOM', () => ({
  linkRootNode: () => ({}),
}));

type Dispatch = (view: unknown, type: string, event: object) => void;
type Change = { nativeEvent: { text: string } };

/**
 * Loads a module only when called, so that the renderer can come after `drawBetweenEvents`.
 */
const library = (path: string) => require(`react-native/${path}`);

/**
 * What Android makes of typed text: 2 is urgent. With this flag, React Native would no longer say so,
 * and React would draw it later than in a microtask.
 */
function priorityOfText(): number {
  const flags = library('src/private/featureflags/ReactNativeFeatureFlags');
  return flags.fixMappingOfEventPrioritiesBetweenFabricAndReact() ? 32 : 2;
}

/** The phone's side of React's renderer: it remembers the views and tells them of events. */
class Phone {
  private readonly views = new Map<string, unknown>();
  private dispatch: Dispatch = () => undefined;

  /**
   * Any function that is not listed here is answered by one that returns an empty object.
   */
  readonly fabric = new Proxy(
    {
      // The renderer needs `view` back as the first argument of `dispatch` to find the component.
      // Views are kept by name, so two of the same name would replace each other.
      createNode: (_tag: number, name: string, _root: number, _props: object, view: unknown) =>
        this.views.set(name, view),
      registerEventHandler: (dispatch: Dispatch) => (this.dispatch = dispatch),
      unstable_DiscreteEventPriority: 2,
      unstable_getCurrentEventPriority: priorityOfText,
    },
    { get: (known, name) => Reflect.get(known, name) ?? (() => ({})) },
  );

  tell(name: string, type: string, event = {}): void {
    // `drawBetweenEvents` compares `target` to tell whether the text belongs to the same field as
    // the last one.
    this.dispatch(this.views.get(name), type, { target: name, ...event });
  }
}

/**
 * Taken before any test runs, because each call of `drawBetweenEvents` adds another wrapper around
 * the current function.
 */
const { queueMicrotask } = globalThis;
afterEach(() => void (globalThis.queueMicrotask = queueMicrotask));

test('what a phone hands over in one go counts as if it had come one by one', async () => {
  const phone = new Phone();
  // Tests of screens use another renderer, which draws at other times than the one of phones.
  Object.assign(globalThis, {
    nativeFabricUIManager: phone.fabric,
    RN$enableMicrotasksInReact: true,
    IS_REACT_ACT_ENVIRONMENT: false,
  });
  drawBetweenEvents();

  const fields = ['email', 'password'];
  const directEventTypes = {
    topChange: { registrationName: 'onChange' },
    topSubmitEditing: { registrationName: 'onSubmitEditing' },
  };
  const views = library('Libraries/Renderer/shims/ReactNativeViewConfigRegistry');
  for (const uiViewClassName of fields) {
    const config = { uiViewClassName, validAttributes: {}, directEventTypes };
    views.register(uiViewClassName, () => config);
  }
  const draw = jest.fn();
  const save = jest.fn();
  function Form() {
    const [form, setForm] = useState({});
    draw();
    return fields.map((name) =>
      createElement(name, {
        key: name,
        // Builds on the `form` of the last draw. Without a draw between the two fields, the
        // password would be added to an empty form and the email lost.
        onChange: ({ nativeEvent: { text } }: Change) => setForm({ ...form, [name]: text }),
        onSubmitEditing: () => save(form),
      }),
    );
  }
  const { renderElement } = library('Libraries/ReactNative/RendererProxy');
  renderElement({ element: <Form />, rootTag: 1 });
  await waitFor(() => expect(draw).toHaveBeenCalled());
  draw.mockClear();

  // The two emails cause no draw between them. The password has another target, so the email is
  // drawn first; the submit then draws the password before `save` reads the form. That makes two
  // draws.
  phone.tell('email', 'topChange', { text: 'l' });
  phone.tell('email', 'topChange', { text: 'lina@x.org' });
  phone.tell('password', 'topChange', { text: 'tea at seven' });
  phone.tell('password', 'topSubmitEditing');
  expect(save.mock.calls).toEqual([[{ email: 'lina@x.org', password: 'tea at seven' }]]);
  // Nothing is drawn between two letters of the same field.
  expect(draw).toHaveBeenCalledTimes(2);
});

test('before a touch, what waits runs once and in its order, and an error is still reported', () => {
  const microtasks: (() => void)[] = [];
  globalThis.queueMicrotask = (task) => void microtasks.push(task);
  drawBetweenEvents();
  const ran: string[] = [];
  globalThis.queueMicrotask(() => ran.push('first'));
  globalThis.queueMicrotask(() => {
    throw new Error('broken');
  });
  globalThis.queueMicrotask(() => ran.push('last'));

  library('Libraries/Core/RawEventEmitter').default.emit('topTouchStart', { nativeEvent: {} });
  expect(ran).toEqual(['first', 'last']);
  // The error was queued again while the touch was handled, after the three tasks, so its report
  // is the last entry. The three left in the list have already run and must do nothing when called
  // again.
  const report = microtasks.pop();
  expect(report).toThrow('broken');
  microtasks.forEach((task) => task());
  expect(ran).toEqual(['first', 'last']);
});
