import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { useBringIntoView } from '@/packages/ui/ScrollArea';
import { useStayInView } from '@/packages/ui/use-stay-in-view';

/**
 * A phone on its side shows only half of the table: this scrolls to the player's own cards when the
 * table appears and when their turn comes, and keeps them in sight when the phone is turned.
 */
export function HandInView({ turn }: { turn: boolean }) {
  const hand = useRef<View>(null);
  const bringIntoView = useEffectEvent(useBringIntoView(hand));
  useEffect(() => bringIntoView(), []);
  useEffect(() => {
    if (turn) bringIntoView();
  }, [turn]);
  useStayInView(hand);
  return <View collapsable={false} ref={hand} style={styles.hand} />;
}

const styles = StyleSheet.create({
  hand: { position: 'absolute', bottom: 20, width: '100%', height: 120, pointerEvents: 'none' },
});
