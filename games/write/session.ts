/*
 * Keeps one write game as a stored session that is started, played and finished. Each method hands
 * `LocalSession` a function that builds the next snapshot or throws an error code. The moves
 * themselves are decided by `writeStep`. A game that is over stays 'active' until `finish` marks
 * it and adds the time.
 */
import { z } from 'zod';

import { deepCopy, LocalSession } from '@/games/session/local-session';
import { namesOf, normalPlayers, rosterEntry } from '@/games/session/roster';
import type { SessionSources } from '@/games/session/sources';
import { deviceStoreOpener } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import { textStore } from '@/platform/text-store';

import { writeFormat, writeSetting, type WriteSnapshot } from './record';
import { startWrite, WRITE_SEATS, type WriteAction, writeStep } from './rules';

export type WriteSetup = Pick<WriteSnapshot, 'locale' | 'prompts'> & {
  names: readonly string[];
  /** By seat, the index of the player's picture. */
  faces: readonly number[];
};

/**
 * Checks single faces only; `start` adds the required length.
 */
const faceList = z.array(rosterEntry.shape.face);

export class WriteSession extends LocalSession<WriteSnapshot> {
  constructor(store: KeyValueStore, sources?: SessionSources) {
    super(writeFormat, store, sources);
  }

  start(setup: WriteSetup): Promise<WriteSnapshot> {
    // Copied at once, so later changes to the caller's arrays cannot reach the new game.
    const { names, faces, locale, prompts } = deepCopy(setup);
    // The names pass the roster check with face 0 as a filler; the chosen faces are joined to them
    // by seat further down.
    return this.begin(() => {
      // Checks the names first, because only they can be corrected by the players.
      const named = normalPlayers(
        names.map((name) => ({ name, face: 0 })),
        WRITE_SEATS,
      );
      // Three names with two faces fail here, so `faces[seat]` exists for every seat below.
      if (
        !faceList.length(named.length).safeParse(faces).success ||
        !writeSetting.safeParse({ locale, prompts }).success
      ) {
        throw new Error('invalid_start');
      }
      return {
        ...this.identify(named.map(({ name }, seat) => ({ name, face: faces[seat] }))),
        locale,
        prompts,
        game: startWrite(namesOf(named)),
        status: 'active',
        finishedAt: null,
      };
    });
  }

  apply(action: WriteAction): Promise<WriteSnapshot> {
    return this.advance((saved) => {
      if (saved.status === 'finished') throw new Error('session_finished');
      const game = writeStep(saved.game, action);
      // `writeStep` answers a move that is not allowed with the same object, so identity is the
      // test. A rule that returned an unchanged copy would slip through.
      if (game === saved.game) throw new Error('invalid_move');
      return { ...saved, game };
    });
  }

  /** Stores that the game has ended, and when. Fails before the last round is over. */
  finish(): Promise<WriteSnapshot> {
    return this.advance((saved) => {
      // Finishing twice is harmless: the first end time stays.
      if (saved.status === 'finished') return saved;
      if (saved.game.phase !== 'finished') throw new Error('round_incomplete');
      return { ...saved, status: 'finished', finishedAt: this.sources.now() };
    });
  }
}

export const createLocalWriteSession = (store: KeyValueStore, sources?: SessionSources) =>
  new WriteSession(store, sources);

export const openLocalWriteDeviceStore = deviceStoreOpener(textStore, 'write');
