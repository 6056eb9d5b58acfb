/*
 * Shows what the entered round would score for teams and seats, with the button that records it.
 * The points come ready in `preview`, and a reason against recording comes in `refusal`; the card
 * works out just the sum of the seats and whether a tarneeb bid was made. Pressing the button
 * calls `onRecord` and leaves the rest to the parent.
 */
import { StyleSheet, View } from 'react-native';

import { font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { ModePill, SheetAlert, SheetButton, SheetCard, SheetText } from '@/games/kit/notebook';
import { WholeName } from '@/games/kit/WholeName';
import { formatSigned } from '@/packages/ui/numbers';
import { hues } from '@/packages/ui/palette';
import { nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { sum } from '@/scorebook/engine/entry/form';
import { plainName, shownTeam } from '@/scorebook/engine/lines/roster';
import { Score } from '@/scorebook/number/Score';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import type { RoundEntryProps } from './entry-props';

/** What the round would score, and the one button that records it. */
export function PreviewCard({
  lang,
  sheet,
  entry,
  preview,
  refusal,
  busy,
  editing,
  onRecord,
}: RoundEntryProps) {
  const copy = scoreCopy[lang];
  // An unfinished entry has no preview, and a preview may have points for seats but none for
  // teams. Both cases end as null here, and the matching block is left out.
  const { seat: seats = null, team: teams = null } = preview ?? {};
  const isTrix = entry.kind === 'trix' && entry.contract !== null;

  // Bid and tricks are compared with null and not by truth, so that 0 tricks count as an answer: 9
  // tricks on a bid of 9 are made, 8 are broken. The `88` after a team's colour adds about half
  // opacity, which needs `teamInk` to give a six-digit hex colour. Next to team points, the seats
  // use smaller type, and `styles.small` must stay last in its list to override the size in
  // `styles.name`. The button needs a preview and a sheet that is not busy.
  return (
    <SheetCard
      edge={refusal === null ? INK.mint : INK.coral}
      glow
      style={styles.card}
      testID="entry-preview"
    >
      <View style={[styles.head, rowOf(lang)]}>
        <SheetText lang={lang} size={15} tone="cream">
          {copy.preview}
        </SheetText>
        {entry.kind === 'tarneeb' && entry.bid !== null && entry.tricks !== null && (
          <BidResult isMade={entry.tricks >= entry.bid} lang={lang} />
        )}
      </View>
      {teams && (
        <View style={[styles.teams, rowOf(lang)]}>
          {teams.map((delta, team) => (
            <View key={team} style={[styles.team, { borderColor: `${teamInk(team)}88` }]}>
              <Text
                {...nameFit}
                numberOfLines={2}
                style={[font.strong, styles.teamName, { color: teamInk(team) }]}
              >
                {shownTeam(sheet, team, lang)}
              </Text>
              <Score signed size={24} testID={`preview-team-${team}`} value={delta} />
            </View>
          ))}
        </View>
      )}
      {seats && (
        <View style={[styles.seats, rowOf(lang)]}>
          {seats.map((delta, seat) => (
            <View key={seat} style={[styles.seat, rowOf(lang)]}>
              <WholeName
                letters={12}
                name={plainName(sheet, seat)}
                style={[font.text, nameStyle(lang), styles.name, teams && styles.small]}
              />
              <Score signed size={teams ? 15 : 18} testID={`preview-seat-${seat}`} value={delta} />
            </View>
          ))}
        </View>
      )}
      {refusal !== null && <SheetAlert lang={lang}>{refusal}</SheetAlert>}
      <View style={[styles.end, rowOf(lang)]}>
        {isTrix && seats && (
          <View style={styles.sum}>
            <SheetText lang={lang} testID="entry-sum" tone="mint">
              {fill(copy.sumCheck, { sum: formatSigned(sum(seats)) })}
            </SheetText>
          </View>
        )}
        <SheetButton
          disabled={!preview || busy}
          label={editing === null ? copy.save : copy.saveEdit}
          lang={lang}
          onPress={onRecord}
          testID="entry-save"
          wide
        />
      </View>
    </SheetCard>
  );
}

/**
 * The two results differ in word and mark as well as in colour, so they can be told apart without
 * seeing the colour.
 */
function BidResult({ isMade, lang }: { isMade: boolean } & Pick<RoundEntryProps, 'lang'>) {
  const { made, broken } = scoreCopy[lang];
  return isMade ? (
    <ModePill text={`${made} ✓`} />
  ) : (
    <ModePill text={`${broken} ✗`} tone={INK.coral} />
  );
}

/**
 * A base width of 46% puts two seats on a row, since a third would pass 100%, and `flexGrow` lets
 * them fill it; with three players, the last one gets a whole row. `minWidth: 0` and `flexShrink`
 * let a long name give way to the score beside it. The `80` after the background colour makes it
 * about half transparent.
 */
const styles = StyleSheet.create({
  card: { padding: 12, gap: 6 },
  head: { flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  teams: { gap: 8 },
  team: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 16,
    borderWidth: 1.5,
    backgroundColor: `${hues.abyss}80`,
  },
  teamName: { fontSize: 13, lineHeight: 19, textAlign: 'center' },
  seats: { flexWrap: 'wrap', gap: 4 },
  seat: {
    flexGrow: 1,
    flexBasis: '46%',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
    paddingHorizontal: 8,
    borderRadius: 14,
    backgroundColor: `${hues.abyss}80`,
  },
  name: { flexShrink: 1, minWidth: 0, fontSize: 14, lineHeight: 24, color: INK.cream },
  small: { fontSize: 13, lineHeight: 20 },
  end: { alignItems: 'center', gap: 12 },
  // With large letters, it takes two lines and leaves space for the button.
  sum: { maxWidth: '50%' },
});
