import { Animated, PanResponder } from 'react-native';

import { nativeDriver } from '@/platform/motion';
import { Observable } from '@/platform/observable';
import type { LandingRecord } from '@/table/landing-record';

import { type Drag, dragClaims, dragDecision, dragLine, isTap } from './drag';
import { FAN_LIFT } from './fan';
import { fly } from './flight';
import type { HandCardLook, HeldCard } from './held-card';
import { heldAfterRelease } from './landing';

export const FLIGHT_MS = 170;
/**
 * If no move is on its way this long after a card was played, the card returns to the hand. It is
 * long enough for phones that draw the table slowly.
 */
const PENDING_MS = 2000;
/** How far down a card follows the finger. */
const LOWEST = 12;

/** A lifted card is larger by this factor. */
export const LIFTED = 1.1;

type Pose = { x: number; y: number; lift: number; scale: number; turn: number };
const AT_REST: Pose = { x: 0, y: 0, lift: 0, scale: 1, turn: 0 };

/** What the motion of a card depends on, without what is printed on it. */
export type CardLook = Omit<HandCardLook, 'card' | 'strip' | 'lang'> & {
  card: Pick<HeldCard, 'id' | 'legal'>;
};

type CardInHandProps = {
  look: CardLook;
  /** Null outside a play screen, where the hand does not know the table's slot. */
  record: LandingRecord | null;
  onPlay: (cardId: string) => void;
};

/** Where a card stands when it is not moving: a hand that cannot play sinks a little. */
export const restingPlaceOf = ({ spot, interactive }: CardLook) => ({
  left: spot.left,
  top: spot.top + (interactive ? 0 : FAN_LIFT / 2),
});

/** Whether the card follows the finger that touches it, unless it has just been played. */
export const isTouchable = ({ interactive, busy }: CardLook): boolean => interactive && !busy;

export const isPlayable = (look: CardLook): boolean => isTouchable(look) && look.card.legal;

/**
 * Handles the touches on one card of the hand, and moves it: with the finger, to the table, or back
 * into the fan.
 */
export class CardInHand extends Observable<{ onTop: boolean; played: boolean }> {
  readonly offset = new Animated.ValueXY();
  readonly lift = new Animated.Value(0);
  readonly scale = new Animated.Value(1);
  readonly turn = new Animated.Value(0);

  private dragging = false;
  private check: ReturnType<typeof setTimeout> | undefined;
  /** Must be called before a played card returns to the hand: see `fly`. */
  private endFlight = (): void => undefined;

  readonly touches = PanResponder.create({
    onStartShouldSetPanResponder: () => isTouchable(this.props.look) && !this.snapshot().played,
    // Keeps a scrolling list around the table from taking over the drag.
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
      this.settle();
    },
  }).panHandlers;

  constructor(private props: CardInHandProps) {
    super({ onTop: false, played: false });
  }

  /** Must be called each time the card is drawn. */
  setFrame(props: CardInHandProps): void {
    const pending = this.props.look.busy;
    this.props = props;
    if (pending && !props.look.busy) this.takeBack();
  }

  close(): void {
    clearTimeout(this.check);
  }

  /** Plays the card without a finger, for a keyboard or a screen reader. */
  readonly activate = (): void => {
    if (isPlayable(this.props.look)) this.play({ dx: 0, dy: 0 }, false);
  };

  private follow({ dx, dy }: Drag): void {
    if (!this.dragging) {
      if (!dragClaims({ dx, dy })) return;
      this.dragging = true;
      this.change({ onTop: true });
      this.move({ lift: 1 }, [timing(this.lift, 1, 80)]);
    }
    this.offset.setValue({ x: dx, y: Math.min(dy, LOWEST) });
  }

  private letGo({ dx, dy, vy }: Drag & { vy: number }): void {
    const { look } = this.props;
    const { legal } = look.card;
    if (!this.dragging) {
      if (!isTap({ dx, dy })) return;
      if (isPlayable(look)) this.play({ dx: 0, dy: 0 }, false);
      else if (look.interactive) this.refuse();
      return;
    }
    this.dragging = false;
    const active = look.interactive && !look.busy;
    const decision = dragDecision({ dx, dy, vy, legal, active, line: dragLine(look.h) });
    if (decision === 'play') this.play({ dx, dy: Math.min(dy, LOWEST) }, true);
    else if (decision === 'refuse') this.refuse();
    else this.settle();
  }

  private play({ dx, dy }: Drag, dragged: boolean): void {
    if (this.snapshot().played) return;
    const { look, record, onPlay } = this.props;
    const { card, h } = look;
    this.change({ onTop: true, played: true });

    const landing = record?.landingOf(look, restingPlaceOf(look));
    if (landing) record?.land(card.id);
    const { x, y } = landing ?? heldAfterRelease({ dx, dy, dragged, cardHeight: h });
    const scale = landing ? landing.scale / LIFTED : 1;
    const turn = landing?.rotate ?? 0;
    if (look.reduced) {
      this.stand({ x, y, lift: 1, scale, turn });
    } else {
      this.endFlight = fly([
        [this.offset.x, x, FLIGHT_MS],
        [this.offset.y, y, FLIGHT_MS],
        [this.scale, scale, FLIGHT_MS],
        [this.turn, turn, FLIGHT_MS],
        [this.lift, 1, 110],
      ]);
    }

    // A move that was turned down at once never made the table busy, so `setFrame` does not notice
    // its end.
    this.check = setTimeout(() => {
      if (!this.props.look.busy) this.takeBack();
    }, PENDING_MS);
    onPlay(card.id);
  }

  /** Returns the card to the hand: its move was not accepted, or the card would be gone by now. */
  private takeBack(): void {
    if (!this.snapshot().played) return;
    clearTimeout(this.check);
    this.props.record?.forget(this.props.look.card.id);
    // The card can be played again at once, even while it is still moving back.
    this.change({ played: false });
    this.endFlight();
    this.settle();
  }

  private settle(): void {
    this.move(
      AT_REST,
      [
        spring(this.offset, 210),
        timing(this.lift, 0, 90),
        timing(this.scale, 1, 90),
        timing(this.turn, 0, 90),
      ],
      () => this.change({ onTop: false }),
    );
  }

  private refuse(): void {
    this.change({ onTop: true });
    const shake = [9, -9, 6, -6, 0].map((x) => timing(this.offset.x, x, 35));
    this.move(
      AT_REST,
      [Animated.sequence([spring(this.offset, 160), ...shake]), timing(this.lift, 0, 90)],
      () => this.change({ onTop: false }),
    );
  }

  /**
   * Moves the card to the pose with these motions, or at once for users who want reduced motion.
   */
  private move(to: Partial<Pose>, motions: Animated.CompositeAnimation[], done?: () => void): void {
    if (!this.props.look.reduced) {
      Animated.parallel(motions).start(({ finished }) => {
        if (finished) done?.();
      });
      return;
    }
    this.stand(to);
    done?.();
  }

  private stand({ x, y, lift, scale, turn }: Partial<Pose>): void {
    if (x !== undefined && y !== undefined) this.offset.setValue({ x, y });
    if (lift !== undefined) this.lift.setValue(lift);
    if (scale !== undefined) this.scale.setValue(scale);
    if (turn !== undefined) this.turn.setValue(turn);
  }
}

const timing = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, { toValue, duration, useNativeDriver: nativeDriver });

const spring = (offset: Animated.ValueXY, tension: number) =>
  Animated.spring(offset, {
    toValue: { x: 0, y: 0 },
    friction: 8,
    tension,
    // Otherwise, the card would seem to rest for most of a second before what comes next.
    restDisplacementThreshold: 0.5,
    restSpeedThreshold: 20,
    useNativeDriver: nativeDriver,
  });
