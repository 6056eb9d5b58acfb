/*
 * Shows the offer of a newer build in a sheet that rises from the bottom. `UpdateSheet` decides
 * whether there is anything to show, and `Sheet` fills it with the two versions, the news and the
 * buttons. Neither keeps state: the buttons only call the handlers they are given, and the owner
 * closes the sheet by changing `visible`.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { BottomSheet } from '@/packages/ui/BottomSheet';
import { Action, ArtIcon, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { fill, isRtl, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { appUpdateCopy } from './copy';
import type { InstalledBuild } from './installed';
import { type LatestBuild, newsFor } from './latest';
import { news } from './release';

type SheetProps = {
  lang: Locale;
  installed: InstalledBuild;
  latest: LatestBuild;
  onUpdate: () => void;
  /** Opens the Play store, if that is a second way to the newer build. */
  onSecondary?: () => void;
  /**
   * Also runs when the bottom sheet itself is closed, so that every way of dismissing it counts as
   * "later".
   */
  onLater: () => void;
};

type UpdateSheetProps = Omit<SheetProps, 'latest'> & {
  visible: boolean;
  /**
   * Null as long as no newer build is known; the sheet then stays closed even if `visible` is set.
   */
  latest: LatestBuild | null;
};

export function UpdateSheet({ visible, latest, ...props }: UpdateSheetProps) {
  const { title, later } = appUpdateCopy[props.lang];
  return (
    <BottomSheet
      closeLabel={later}
      name={title}
      onClose={props.onLater}
      rises
      style={styles.sheet}
      visible={visible && latest !== null}
    >
      {latest && <Sheet {...props} latest={latest} />}
    </BottomSheet>
  );
}

/**
 * A component of its own, so that `latest` is never null here.
 */
function Sheet({ lang, installed, latest, onUpdate, onSecondary, onLater }: SheetProps) {
  const words = appUpdateCopy[lang];
  // Falls back from the version to the build number, then to nothing: without a version, build 12
  // is shown as "#12".
  const own = installed.version ?? (installed.build === null ? '' : `#${installed.build}`);
  // An empty list hides the whole block of news. Each note is also its own key, so the notes for
  // one build must differ from each other.
  const notes = newsFor(latest, lang, news);
  // The row with both versions is hidden from screen readers, because the paragraph above it
  // already names them. Its arrow is chosen by language, so that it points from the old version to
  // the new one in the direction of reading.
  return (
    <>
      <View style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name="ui-gift" size={52} />
        <View style={styles.rest}>
          <Heading lang={lang} small>
            {words.title}
          </Heading>
        </View>
      </View>
      <ScrollView contentContainerStyle={styles.middle} style={styles.scroll}>
        <Paragraph lang={lang}>
          {fill(words.body, { latest: latest.version, installed: own })}
        </Paragraph>
        <View aria-hidden style={[styles.versions, lineStyle(lang)]}>
          <Text style={[styles.version, styles.old]}>{own}</Text>
          <Text style={styles.version}>{isRtl(lang) ? '←' : '→'}</Text>
          <Text style={[styles.version, styles.new]}>{latest.version}</Text>
        </View>
        {notes.length > 0 && (
          <View style={styles.notes}>
            <Paragraph accent lang={lang}>
              {words.whatsNew}
            </Paragraph>
            {notes.map((note) => (
              <Paragraph key={note} lang={lang}>{`• ${note}`}</Paragraph>
            ))}
          </View>
        )}
      </ScrollView>
      <Action lang={lang} onPress={onUpdate}>
        {words.updateNow}
      </Action>
      {onSecondary && (
        <Press onPress={onSecondary} role="button" style={styles.plain}>
          <Text style={[ui.body, styles.underlined]}>{words.fromPlay}</Text>
        </Press>
      )}
      <Press onPress={onLater} role="button" style={[styles.plain, styles.last]}>
        <Text style={ui.body}>{words.later}</Text>
      </Press>
    </>
  );
}

/**
 * `scroll` may shrink but not grow: a short text keeps the sheet low, and a long one scrolls while
 * the buttons below stay in view. The `0F` after the cream colour is its opacity, about 6%, which
 * works only while the palette gives that colour as six hex digits.
 */
const styles = StyleSheet.create({
  sheet: { backgroundColor: palette.indigo },
  rest: { flex: 1 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  middle: { gap: 12 },
  versions: { alignItems: 'center', justifyContent: 'center', gap: 10 },
  version: { fontFamily: fonts.label, fontSize: 15, lineHeight: 23, color: palette.lavender },
  old: { textDecorationLine: 'line-through' },
  new: { color: palette.mint },
  notes: { gap: 4, padding: 14, borderRadius: 16, backgroundColor: `${palette.cream}0F` },
  plain: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  // Adds to the space that every sheet keeps from the edge.
  last: { marginBottom: 6 },
  underlined: { textDecorationLine: 'underline', textAlign: 'center' },
});
