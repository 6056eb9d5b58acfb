/*
 * Checks which kind of page a table state leads to. Each case lays a few fields over the snapshot
 * of a fresh test table, so whatever a case leaves out keeps its starting value, and the merged
 * state goes to viewKind together with the table's opening.
 */
import type { RoomView } from '@/contracts/table/view';
import { roomSession } from '@/rooms/seat/test-sessions';

import type { OnlineTableState } from './table-state';
import { testTable, viewOf } from './test-table';
import { viewKind } from './view-kind';

type Case = [name: string, kind: string, state: Partial<OnlineTableState>, solo?: boolean];

/**
 * Taken from the default view, so that the last-hand case changes nothing but the phase.
 */
const trix = viewOf().trix!;
const recovery = { requestId: 'r', token: 't' };
const solo = roomSession({ solo: true });
const room = (changes: Partial<RoomView>) => ({ room: viewOf(changes) });

test.each<Case>([
  ['the form', 'page', {}],
  ['a card lobby', 'lobby', room({ phase: 'lobby', trix: undefined })],
  ['a lobby of another game', 'page', room({ phase: 'lobby', game: 'who', trix: undefined })],
  ['a running card table', 'table', room({})],
  ['its last hand', 'page', room({ trix: { ...trix, phase: 'finished' } })],
  ['a finished one', 'page', room({ phase: 'finished' })],
  ['shedding without its cards', 'page', room({ game: 'shedding', trix: undefined })],
  ['a seat that is being taken over', 'page', { ...room({}), session: roomSession({ recovery }) }],
  [
    'somebody who waits for a chair',
    'page',
    room({
      phase: 'lobby',
      trix: undefined,
      players: [],
      tableSeats: { standIns: [], requests: [], request: { seat: 1, status: 'pending' } },
    }),
  ],
  ['a solo table to come', 'loading', {}, true],
  [
    'a solo table that fills',
    'loading',
    { ...room({ phase: 'lobby', trix: undefined }), session: solo },
    true,
  ],
  ['a solo table that runs', 'table', { ...room({}), session: solo }, true],
  ['an older solo seat without a table', 'page', { session: solo }, true],
])('%s: %s', (_name, kind, state, alone = false) => {
  // The solo flag goes in through testTable, apart from the state: a case with no fields of its
  // own gives 'page' without it and 'loading' with it.
  const { table, opening } = testTable({ solo: alone });
  expect(viewKind({ ...table.snapshot(), ...state }, opening)).toBe(kind);
});
