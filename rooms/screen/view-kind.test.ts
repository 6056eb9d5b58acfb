/*
 * Lays a few changes over the snapshot of a test table and checks which view viewKind picks. The
 * rows cover the edges between the views: a lobby with and without a card game, a card table
 * before and after its last hand, and a solo table from its setup to its start.
 */
import type { RoomView } from '@/contracts/table/view';
import type { OnlineTableState } from '@/rooms/online-table/parts/table-state';
import { testTable, viewOf } from '@/rooms/online-table/test-table';
import { roomSession } from '@/rooms/seat/test-sessions';

import { viewKind } from './view-kind';

/**
 * The state holds just what differs from the snapshot; solo counts as false if left out and is
 * passed on to testTable.
 */
type Case = [name: string, kind: string, state: Partial<OnlineTableState>, solo?: boolean];

/**
 * The default view has a trix hand, so the rows for a lobby take it away with undefined.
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
  ['a card table after its last hand', 'page', room({ trix: { ...trix, phase: 'finished' } })],
  ['a finished card table', 'page', room({ phase: 'finished' })],
  ['shedding without its cards', 'page', room({ game: 'shedding', trix: undefined })],
  ['a seat that is being taken over', 'page', { ...room({}), session: roomSession({ recovery }) }],
  [
    'a table where the player waits for a chair',
    'page',
    room({
      phase: 'lobby',
      trix: undefined,
      players: [],
      tableSeats: { standIns: [], requests: [], request: { seat: 1, status: 'pending' } },
    }),
  ],
  ['a solo table that is not open yet', 'loading', {}, true],
  [
    'a solo table that is being filled',
    'loading',
    { ...room({ phase: 'lobby', trix: undefined }), session: solo },
    true,
  ],
  ['a running solo table', 'table', { ...room({}), session: solo }, true],
  ['an earlier solo seat whose table was not read', 'page', { session: solo }, true],
])('%s is shown in the view "%s"', (_name, kind, state, alone = false) => {
  const { table, opening } = testTable({ solo: alone });
  expect(viewKind({ ...table.snapshot(), ...state }, opening)).toBe(kind);
});
