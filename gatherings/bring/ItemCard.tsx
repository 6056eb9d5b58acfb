/*
 * Draws one item of the list with the people who bring it and the buttons that the viewer may use.
 * A few flags, worked out from the item and from the rights on the list, decide which texts and
 * buttons appear. Claiming and giving back go straight to the board, while removing is left to the
 * parent through `onRemove`. The card keeps no state of its own: what it shows follows from its
 * props.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { type BringItem, type BringList, isSureToBring } from '@/contracts/bring';
import type { Locale } from '@/contracts/locales';
import { joinParts } from '@/gatherings/copy/words';
import { GuestFace, guestRings } from '@/gatherings/kit/GuestFace';
import { Action, Heading, Note, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { QuietAction } from '@/packages/ui/QuietAction';
import { lineStyle } from '@/packages/ui/text';
import { copy } from '@/words/app/copy';

import type { BringBoard } from './bring-board';
import { bringCopy } from './copy';
import { ItemArt } from './ItemArt';

type ItemCardProps = Pick<BringList, 'canClaim' | 'isHost' | 'closed'> & {
  item: BringItem;
  lang: Locale;
  busy: boolean;
  /**
   * `memo` compares props by identity, so the parent must pass the same board and the same
   * `onRemove` each time, or all cards are drawn again.
   */
  board: BringBoard;
  onRemove: (item: BringItem) => void;
};

/** Drawn again only when one of its props has changed: a list may have hundreds of cards. */
export const ItemCard = memo(function ItemCard(props: ItemCardProps) {
  const { item, canClaim, isHost, closed, lang, busy, board, onRemove } = props;
  const words = bringCopy[lang];
  const { id, label, mode, mine, claimants } = item;
  // An open item stays free however many people bring it. A single one is free until a claimant is
  // sure: if its one claimant only said maybe, others can still claim it.
  const free = mode === 'open' || !claimants.some(isSureToBring);
  const claimable = canClaim && free;
  // Decides whether the claim button has a place at all. While the list is open it is there for
  // everybody, but disabled for those who can neither claim nor undo. On a closed list it stays
  // only for an item that is the viewer's own or can still be claimed.
  const answers = claimable || mine || !closed;
  // One handler serves both buttons, since `mine` tells which way to go. The returned promise can
  // be dropped because the board publishes `busy` and `problem` in its state.
  const claim = () => void (mine ? board.unclaim(id) : board.claim(id));
  return (
    <Panel dense>
      <View style={[ui.row, lineStyle(lang)]}>
        <ItemArt item={item} size={48} />
        <View style={styles.rest}>
          <Heading lang={lang} small>
            {shownName(label, lang)}
          </Heading>
          {(mine || !closed) && (
            <Paragraph accent={mine} lang={lang}>
              {mine ? words.mine : free ? words.available : words.taken}
            </Paragraph>
          )}
          {!closed && (
            <Note lang={lang}>{mode === 'single' ? words.singleHint : words.openHint}</Note>
          )}
        </View>
      </View>
      {claimants.map((guest) => (
        <View key={guest.id} style={[ui.row, lineStyle(lang)]}>
          <GuestFace
            avatarId={guest.avatarId}
            label={guest.name}
            ring={guestRings[guest.color]}
            size={32}
          />
          <View style={styles.rest}>
            <Paragraph lang={lang}>
              {joinParts(
                shownName(guest.name, lang),
                isSureToBring(guest) ? null : copy[lang].maybe,
              )}
            </Paragraph>
          </View>
        </View>
      ))}
      {(answers || isHost) && (
        <View style={[styles.actions, lineStyle(lang)]}>
          {answers && (
            <View style={styles.action}>
              {claimable && !mine ? (
                <Action disabled={busy} icon="ui-bag" lang={lang} onPress={claim} secondary>
                  {words.claim}
                </Action>
              ) : (
                <QuietAction disabled={busy || !mine} icon="ui-bag" lang={lang} onPress={claim}>
                  {mine ? words.undo : words.claim}
                </QuietAction>
              )}
            </View>
          )}
          {isHost && (
            <View style={styles.action}>
              <QuietAction deletes disabled={busy} lang={lang} onPress={() => onRemove(item)}>
                {words.remove}
              </QuietAction>
            </View>
          )}
        </View>
      )}
    </Panel>
  );
});

const styles = StyleSheet.create({
  rest: { flex: 1 },
  // Side by side where both fit on one line.
  actions: { flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  action: { flexGrow: 1, maxWidth: '100%' },
});
