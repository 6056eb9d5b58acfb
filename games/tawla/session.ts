/*
 * Runs a tawla match on one device, for two people or for a person against the computer. A public
 * method builds a list of rule actions from the saved snapshot, and the shared step at the bottom
 * applies them in order to get the next snapshot. Moves made by a person pass one more check,
 * which refuses them while the computer has to play. Dice, random numbers and times come from the
 * session's sources, so the rules themselves draw nothing by chance.
 */
import { deepCopy, expectUnfinished, LocalSession } from '@/games/session/local-session';
import { normalPlayers, type Player } from '@/games/session/roster';
import type { SessionSources } from '@/games/session/sources';
import { deviceStoreOpener } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import { textStore } from '@/platform/text-store';

import { rosterRule, tawlaFormat, type TawlaSnapshot, tawlaTerms, type TawlaTerms } from './record';
import { chooseTawlaTurn } from './rules/computer';
import { type TawlaAction, type TawlaMove, tawlaStep } from './rules/match';
import { newTawla, type TawlaState } from './rules/state';

/**
 * The person sits in seat 0 and the computer in seat 1. Between two people the result is null,
 * which equals no seat number, so the computer is never due.
 */
export const computerSeat = ({ opponent }: TawlaSnapshot) => (opponent === 'computer' ? 1 : null);

/**
 * Whether the computer player is to roll or to move. The person makes the opening roll and starts
 * the next game.
 */
export function computerToPlay(saved: TawlaSnapshot): boolean {
  const { turn, phase } = saved.game;
  return turn === computerSeat(saved) && (phase === 'roll' || phase === 'move');
}

/** Each call saves the match only once, even when it makes several steps. */
export class TawlaSession extends LocalSession<TawlaSnapshot> {
  constructor(store: KeyValueStore, sources?: SessionSources) {
    super(tawlaFormat, store, sources);
  }

  start(options: TawlaTerms & { names: readonly Player[] }): Promise<TawlaSnapshot> {
    // Names are split off because they are checked by the roster rule, which itself depends on the
    // validated terms.
    const { names, ...agreed } = deepCopy(options);
    return this.begin(() => {
      const { data: terms } = tawlaTerms.safeParse(agreed);
      if (!terms) throw new Error('invalid_start');
      const { opponent, level, variant, matchTo } = terms;
      return {
        ...this.identify(normalPlayers(names, rosterRule(terms))),
        opponent,
        level,
        game: newTawla({ variant, matchTo }),
        revision: 0,
        startedAt: this.sources.now(),
        finishedAt: null,
      };
    });
  }

  opening(): Promise<TawlaSnapshot> {
    return this.act(({ game }) => [this.throwDice(game, 'opening')]);
  }

  roll(): Promise<TawlaSnapshot> {
    return this.actAsPlayer(({ game }) => [this.throwDice(game, 'roll')]);
  }

  move(steps: readonly TawlaMove[]): Promise<TawlaSnapshot> {
    // The copy is taken at the call, so a caller that later changes its array does not change the
    // move.
    const asked = deepCopy(steps);
    return this.actAsPlayer(() => asked.map((step) => ({ type: 'step', step })));
  }

  undo(): Promise<TawlaSnapshot> {
    return this.actAsPlayer(() => [{ type: 'undo' }]);
  }

  end(): Promise<TawlaSnapshot> {
    return this.actAsPlayer(() => [{ type: 'end' }]);
  }

  nextGame(): Promise<TawlaSnapshot> {
    return this.act(() => [{ type: 'next-game' }]);
  }

  /** Rolls for the computer player or, after its roll, plays its whole turn. */
  computer(): Promise<TawlaSnapshot> {
    return this.act((saved) => {
      if (!computerToPlay(saved)) throw new Error('invalid_action');
      const { game, level } = saved;
      if (game.phase === 'roll') return [this.throwDice(game, 'roll')];
      const steps = chooseTawlaTurn(game, level, this.sources.random).map((step): TawlaAction => ({
        type: 'step',
        step,
      }));
      // The steps are tried on the game first, because a step that wins leaves no turn to end.
      // With two steps and no win the list becomes step, step, end; with no steps it is just end.
      const wins = steps.reduce(tawlaStep, game).phase === 'over';
      return wins ? steps : [...steps, { type: 'end' }];
    });
  }

  private actAsPlayer(choose: (saved: TawlaSnapshot) => TawlaAction[]): Promise<TawlaSnapshot> {
    return this.act((saved) => {
      if (computerToPlay(saved)) throw new Error('computer_turn');
      return choose(saved);
    });
  }

  private act(choose: (saved: TawlaSnapshot) => TawlaAction[]): Promise<TawlaSnapshot> {
    return this.advance((saved) => {
      // A matchWinner of -1 means that nobody has won the match yet.
      expectUnfinished(saved.game.matchWinner !== -1, saved.revision);
      // An empty list is refused, so a move without steps does not raise the revision.
      const actions = choose(saved);
      if (actions.length === 0) throw new Error('invalid_action');
      // One refused action throws here and discards the steps before it too. Three accepted steps
      // raise the revision by one, not by three.
      const game = actions.reduce(applyOrFail, saved.game);
      const finishedAt = game.matchWinner === -1 ? null : this.sources.now();
      return { ...saved, game, revision: saved.revision + 1, finishedAt };
    });
  }

  /**
   * The phase in which a throw is allowed has the same name as its action, so one comparison
   * covers both kinds.
   */
  private throwDice({ phase }: TawlaState, type: 'opening' | 'roll'): TawlaAction {
    if (phase !== type) throw new Error('invalid_action');
    return { type, dice: [this.sources.die(), this.sources.die()] };
  }
}

/**
 * Turns a refusal into an error: tawlaStep hands back the very same object when it does not accept
 * an action, so identity is compared and not content.
 */
function applyOrFail(game: TawlaState, action: TawlaAction): TawlaState {
  const next = tawlaStep(game, action);
  if (next === game) throw new Error('invalid_action');
  return next;
}

export const createLocalTawlaSession = (store: KeyValueStore, sources?: SessionSources) =>
  new TawlaSession(store, sources);

export const openLocalTawlaDeviceStore = deviceStoreOpener(textStore, 'tawla');
