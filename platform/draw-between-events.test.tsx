import { createElement, useState } from 'react';

import { drawBetweenEvents } from './draw-between-events';

jest.mock('react-native/src/private/webapis/dom/nodes/specs/NativeDOM', () => ({
  linkRootNode: () => ({}),
}));

type Dispatch = (view: unknown, type: string, event: object) => void;
type Change = { nativeEvent: { text: string } };

/** The phone's side of React's renderer: it remembers the views and tells them of events. */
class Phone {
  private readonly views = new Map<string, unknown>();
  private dispatch: Dispatch = () => undefined;

  readonly fabric = new Proxy(
    {
      createNode: (_tag: number, name: string, _root: number, _props: object, view: unknown) =>
        this.views.set(name, view),
      registerEventHandler: (dispatch: Dispatch) => (this.dispatch = dispatch),
      unstable_DiscreteEventPriority: 2,
      unstable_getCurrentEventPriority: () => 2,
    },
    { get: (known, name) => Reflect.get(known, name) ?? (() => ({})) },
  );

  tell(name: string, type: string, event = {}): void {
    this.dispatch(this.views.get(name), type, { target: name, ...event });
  }
}

test('what a phone hands over in one go counts as if it had come one by one', async () => {
  const phone = new Phone();
  // Tests of screens use another renderer, which draws at other times than the one of phones.
  Object.assign(globalThis, {
    nativeFabricUIManager: phone.fabric,
    RN$enableMicrotasksInReact: true,
    IS_REACT_ACT_ENVIRONMENT: false,
  });
  drawBetweenEvents();
  const {
    register,
  } = require('react-native/Libraries/Renderer/shims/ReactNativeViewConfigRegistry');
  const { renderElement } = require('react-native/Libraries/ReactNative/RendererProxy');
  const fields = ['email', 'password'];
  for (const uiViewClassName of fields) {
    const directEventTypes = {
      topChange: { registrationName: 'onChange' },
      topSubmitEditing: { registrationName: 'onSubmitEditing' },
    };
    register(uiViewClassName, () => ({ uiViewClassName, validAttributes: {}, directEventTypes }));
  }

  const draw = jest.fn();
  const save = jest.fn();
  function Form() {
    const [form, setForm] = useState({});
    draw();
    return fields.map((name) =>
      createElement(name, {
        key: name,
        onChange: ({ nativeEvent: { text } }: Change) => setForm({ ...form, [name]: text }),
        onSubmitEditing: () => save(form),
      }),
    );
  }
  renderElement({ element: <Form />, rootTag: 1 });
  await null;
  draw.mockClear();

  phone.tell('email', 'topChange', { text: 'l' });
  phone.tell('email', 'topChange', { text: 'lina@x.org' });
  phone.tell('password', 'topChange', { text: 'tea at seven' });
  phone.tell('password', 'topSubmitEditing');
  expect(save.mock.calls).toEqual([[{ email: 'lina@x.org', password: 'tea at seven' }]]);
  // Between letters of the same field, nothing need be drawn.
  expect(draw).toHaveBeenCalledTimes(2);
});
