import { StyleSheet, View } from 'react-native';

import type { BringItem, BringList } from '@/contracts/bring';
import type { Locale } from '@/contracts/locales';
import { GuestFace, guestRings } from '@/gatherings/page/GuestFace';
import { Action, Heading, Note, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { QuietAction } from '@/packages/ui/QuietAction';
import { lineStyle } from '@/packages/ui/text';

import { bringCopy } from './copy';
import { ItemArt } from './ItemArt';

type ItemCardProps = {
  item: BringItem;
  rights: Pick<BringList, 'canClaim' | 'isHost' | 'closed'>;
  lang: Locale;
  busy: boolean;
  onClaim: () => void;
  onRemove: () => void;
};

export function ItemCard({ item, rights, lang, busy, onClaim, onRemove }: ItemCardProps) {
  const words = bringCopy[lang];
  const { label, mode, mine, claimants } = item;
  const free = mode === 'open' || claimants.length === 0;
  const { canClaim, closed, isHost } = rights;
  const claimable = canClaim && free;
  return (
    <Panel>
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
      {claimants.map(({ id, name, avatarId, color }) => (
        <View key={id} style={[ui.row, lineStyle(lang)]}>
          <GuestFace avatarId={avatarId} label={name} ring={guestRings[color]} size={32} />
          <View style={styles.rest}>
            <Paragraph lang={lang}>{shownName(name, lang)}</Paragraph>
          </View>
        </View>
      ))}
      {claimable && !mine ? (
        <Action disabled={busy} icon="ui-bag" lang={lang} onPress={onClaim} secondary>
          {words.claim}
        </Action>
      ) : (
        (mine || !closed) && (
          <QuietAction disabled={busy || !mine} icon="ui-bag" lang={lang} onPress={onClaim}>
            {mine ? words.undo : words.claim}
          </QuietAction>
        )
      )}
      {isHost && (
        <QuietAction deletes disabled={busy} lang={lang} onPress={onRemove}>
          {words.remove}
        </QuietAction>
      )}
    </Panel>
  );
}

const styles = StyleSheet.create({ rest: { flex: 1 } });
