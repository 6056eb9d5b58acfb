import {
  Children,
  isValidElement,
  type PropsWithChildren,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

import { useBringIntoView } from './ScrollArea';

type LiveRegionProps = ViewProps & {
  /** The text answers the user's own tap, so it is also scrolled into view. */
  answer?: boolean;
  /** The region appears together with its first text, which is to be spoken, too. */
  arriving?: boolean;
  /** The text tells of a problem: it is spoken at once, before other news. */
  urgent?: boolean;
};

/**
 * Lets screen readers speak the text in it whenever it changes, on the phone and in browsers.
 * Without a `style` it takes up no space while it is empty.
 */
export function LiveRegion(props: LiveRegionProps) {
  const { urgent = false, answer = urgent, arriving = answer, children, style, ...view } = props;
  const place = useRef<View>(null);
  // Android only speaks what changes in a view that already exists, so a first text is added right
  // after its view.
  const [standing, setStanding] = useState(!arriving);
  // eslint-disable-next-line react-hooks/set-state-in-effect
  useLayoutEffect(() => setStanding(true), []);

  const bringIntoView = useEffectEvent(useBringIntoView(place));
  const said = standing && answer ? wordsOf(children) : '';
  useEffect(() => {
    if (said !== '') bringIntoView();
  }, [said]);

  const filled = standing && Children.toArray(children).some((child) => child !== '');
  return (
    <View
      accessible={urgent && filled}
      // eslint-disable-next-line no-restricted-syntax
      aria-live={urgent ? 'assertive' : 'polite'}
      collapsable={false}
      ref={place}
      role={urgent && filled ? 'alert' : undefined}
      {...view}
      style={style ?? (filled ? undefined : styles.empty)}
    >
      {standing && children}
    </View>
  );
}

function wordsOf(node: ReactNode): string {
  if (Array.isArray(node)) return node.map(wordsOf).join(' ');
  if (isValidElement<PropsWithChildren>(node)) return wordsOf(node.props.children);
  return typeof node === 'string' || typeof node === 'number' ? String(node) : '';
}

const styles = StyleSheet.create({
  // Positioned outside the layout, so that its neighbours leave no gap for it.
  empty: { position: 'absolute' },
});
