/*
 * Puts the store together: header, gallery of sets, chips for the sections, the shelf of the
 * chosen section and the rule below it. The screen holds two choices, the section and the set
 * being previewed. The gallery and the shelves of sets and backs open a preview by setting the
 * same state, and the preview lies over whichever section is chosen. Choosing a section also
 * scrolls its shelf into view.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { type DeviceProfile, PROFILE_FRAMES } from '@/account/profile/device-profile';
import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { ArtIcon } from '@/packages/ui/kit';
import { useBringIntoView } from '@/packages/ui/ScrollArea';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { STORE_CATEGORIES, type StoreCategory } from './categories';
import { ChoiceChips } from './ChoiceChips';
import { ThemePreview } from './preview/ThemePreview';
import { SetGallery } from './sets/SetGallery';
import { BackShelf } from './shelves/BackShelf';
import { EmoteShelf } from './shelves/EmoteShelf';
import { FrameShelf } from './shelves/FrameShelf';
import { PackShelf } from './shelves/PackShelf';
import { ThemeShelf } from './shelves/ThemeShelf';
import { storeWords } from './store-copy';
import { storeTabWords } from './store-tab-copy';
import { StoreHeader } from './StoreHeader';
import { proseStyle } from './text-styles';
import { useMyLevel } from './use-my-level';

type StoreScreenProps = {
  lang: Locale;
  me: DeviceProfile;
  /**
   * The player's level; null shows none. If it is missing, the level that the service returns is
   * shown.
   */
  level?: number | null;
  onPlay: () => void;
  onOpenPack: (pack: string) => void;
  /** Opens the list of games, where the player can start a table in the set just chosen. */
  onPlayTable?: () => void;
};

/** The store: table sets, card backs, frames, emotes and question packs. All of it is free. */
export function StoreScreen(props: StoreScreenProps) {
  const { lang, me, onPlay, onOpenPack, onPlayTable } = props;
  const [section, setSection] = useState<StoreCategory>('sets');
  /** How often a section was chosen. */
  const [choices, setChoices] = useState(0);
  // The set in the open preview; null means that none is open. Switching sets inside the preview
  // replaces the id and keeps the preview open.
  const [preview, setPreview] = useState<TableThemeId | null>(null);
  const known = useMyLevel();
  // Tests for undefined and not with "??", because null is a caller's wish to show no level and
  // must not fall back to the service's.
  const level = props.level === undefined ? known : props.level;
  const { categories, categoriesLabel, rule } = storeWords[lang];

  // Counts the tap even if the section stays the same. A second tap on "Frames" leaves the section
  // as it is, but the higher count still scrolls to the shelf.
  const choose = (id: StoreCategory) => {
    setSection(id);
    setChoices(choices + 1);
  };
  // The chips may stand at the lower edge of the window, with the chosen shelf out of sight.
  const item = useRef<View>(null);
  // As an effect event, this can be called from the effect with its latest state without being one
  // of the dependencies, so that a new render alone does not scroll.
  const bringIntoView = useEffectEvent(useBringIntoView(item));
  // Runs after the new shelf is on the page, when the ref points into it. The count is 0 when the
  // store opens, so the page does not jump then.
  useEffect(() => {
    if (choices > 0) bringIntoView();
  }, [choices]);

  // One shelf is on the page at a time, which lets them share the one ref. The cases cover the
  // store's categories; a new category needs a shelf here.
  const shelf = () => {
    switch (section) {
      case 'sets':
        return <ThemeShelf item={item} lang={lang} onOpen={setPreview} />;
      case 'backs':
        return <BackShelf item={item} lang={lang} onOpen={setPreview} />;
      case 'frames':
        return <FrameShelf frames={PROFILE_FRAMES} item={item} lang={lang} me={me} />;
      case 'emotes':
        return <EmoteShelf item={item} lang={lang} />;
      case 'packs':
        return <PackShelf item={item} lang={lang} onOpenPack={onOpenPack} onPlay={onPlay} />;
    }
  };
  // Stays undefined if the caller offers no way to a table, and the preview is told so. Otherwise
  // the preview is closed before leaving, so that it is not still open when the player comes back
  // to the store.
  const leave =
    onPlayTable &&
    (() => {
      setPreview(null);
      onPlayTable();
    });

  return (
    <View style={styles.page}>
      <StoreHeader lang={lang} level={level} me={me} title={storeTabWords[lang].title} />
      <SetGallery lang={lang} onOpen={setPreview} />
      <ChoiceChips
        ids={STORE_CATEGORIES}
        label={categoriesLabel}
        lang={lang}
        names={(id) => categories[id]}
        onChange={choose}
        testID="store-section"
        value={section}
      />
      {shelf()}
      <View style={[styles.rule, lineStyle(lang)]}>
        <ArtIcon name="ui-lock" size={26} />
        <Text style={[proseStyle(12), styles.words, textStyle(lang)]}>{rule}</Text>
      </View>
      {preview && (
        <ThemePreview
          id={preview}
          lang={lang}
          onClose={() => setPreview(null)}
          onPlayTable={leave}
          onSwitch={setPreview}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16 },
  rule: { alignItems: 'center', gap: 10, paddingTop: 4 },
  words: { flex: 1 },
});
