import { Animated, Easing, PanResponder } from 'react-native';

import { nativeDriver } from '@/platform/motion';
import { Observable } from '@/platform/observable';
import { type Drag, dragClaims } from '@/table/hand/drag';
import { heldAfterRelease } from '@/table/hand/landing';

import { shedRelease, shedTap } from './release';

/**
 * How long a played card ignores touches. By then the table has normally changed, or the move was
 * refused.
 */
const PLAY_MS = 1200;
/** How far down a card follows the finger. */
const LOWEST = 12;

export type DraggableCardLook = {
  cardId: string;
  legal: boolean;
  height: number;
  /**
   * Whether the device asks for reduced motion: the card then follows the finger, but is not
   * animated.
   */
  reduced: boolean;
  onPlay: (cardId: string) => void;
};

/** A card of the hand that follows the finger. `held` is true while it lies above all others. */
export class DraggableCard extends Observable<{ held: boolean }> {
  readonly offset = new Animated.ValueXY();
  /**
   * Grows from 0 to 1 when the player begins to drag the card, which turns it upright and enlarges
   * it.
   */
  readonly lift = new Animated.Value(0);

  private dragging = false;
  private playing: ReturnType<typeof setTimeout> | null = null;

  readonly touches = PanResponder.create({
    onStartShouldSetPanResponder: () => this.playing === null,
    onStartShouldSetPanResponderCapture: () => this.playing === null,
    // Otherwise a scrolling page would take over the touch in the middle of a drag.
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => {
      this.dragging = false;
    },
    // With three fingers, a hand lies on the screen. It must not play the card as a tap would.
    onPanResponderStart: (_, { numberActiveTouches }) => {
      if (numberActiveTouches > 2) this.dragging = true;
    },
    onPanResponderMove: (_, finger) => this.follow(finger),
    onPanResponderRelease: (_, finger) => this.letGo(finger),
    onPanResponderTerminate: () => {
      this.dragging = false;
      this.goHome();
    },
  }).panHandlers;

  constructor(private look: DraggableCardLook) {
    super({ held: false });
  }

  /** Must be called each time the card is drawn. */
  setFrame(look: DraggableCardLook): void {
    this.look = look;
  }

  close(): void {
    if (this.playing) clearTimeout(this.playing);
    // React may call this and then go on with the same card, which must not ignore touches for
    // ever.
    this.playing = null;
  }

  /** Plays the card without dragging, for a keyboard or a screen reader. */
  readonly activate = (): void => {
    if (this.look.legal) this.play({ dx: 0, dy: 0 }, false);
  };

  private follow({ dx, dy }: Drag): void {
    if (!this.dragging) {
      if (!dragClaims({ dx, dy })) return;
      this.dragging = true;
      this.change({ held: true });
      if (this.look.reduced) this.lift.setValue(1);
      else timing(this.lift, 1, 120).start();
    }
    this.offset.setValue({ x: dx, y: Math.min(LOWEST, dy) });
  }

  private letGo({ dx, dy, vy }: Drag & { vy: number }): void {
    const { legal, height } = this.look;
    if (!this.dragging) {
      if (!shedTap({ dx, dy })) return;
      if (legal) this.play({ dx: 0, dy: 0 }, false);
      else this.refuse();
      return;
    }
    this.dragging = false;
    const decision = shedRelease({ dx, dy, vy, legal, active: true, cardHeight: height });
    if (decision === 'play') this.play({ dx, dy: Math.min(LOWEST, dy) }, true);
    else if (decision === 'refuse') this.refuse();
    else this.goHome();
  }

  private play({ dx, dy }: Drag, dragged: boolean): void {
    if (this.playing) return;
    const { cardId, height, reduced, onPlay } = this.look;
    this.change({ held: true });
    const target = heldAfterRelease({ dx, dy, dragged, cardHeight: height });
    if (reduced) this.offset.setValue(target);
    else Animated.timing(this.offset, { ...flight, toValue: target }).start();
    this.playing = setTimeout(() => {
      this.playing = null;
      this.rest();
    }, PLAY_MS);
    onPlay(cardId);
  }

  private goHome(): void {
    this.settle([spring(this.offset, 7, 140), timing(this.lift, 0, 140)]);
  }

  private refuse(): void {
    const shake = [9, -9, 6, -6, 0].map((x) => timing(this.offset.x, x, 45));
    this.settle([timing(this.lift, 0, 160)]);
    if (!this.look.reduced) Animated.sequence([spring(this.offset, 8, 160), ...shake]).start();
  }

  private settle(motions: Animated.CompositeAnimation[]): void {
    if (this.look.reduced) return this.rest();
    Animated.parallel(motions).start(({ finished }) => {
      if (finished) this.change({ held: false });
    });
  }

  private rest(): void {
    this.offset.setValue({ x: 0, y: 0 });
    this.lift.setValue(0);
    this.change({ held: false });
  }
}

const flight = {
  duration: 150,
  easing: Easing.out(Easing.cubic),
  useNativeDriver: nativeDriver,
};

const timing = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, { toValue, duration, useNativeDriver: nativeDriver });

const spring = (offset: Animated.ValueXY, friction: number, tension: number) =>
  Animated.spring(offset, {
    toValue: { x: 0, y: 0 },
    friction,
    tension,
    // Otherwise, the card would lie above its neighbours for most of a second after it seems to rest.
    restDisplacementThreshold: 0.5,
    restSpeedThreshold: 20,
    useNativeDriver: nativeDriver,
  });
