import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { type DeviceProfile, PROFILE_FRAMES } from '@/account/profile/device-profile';
import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { ArtIcon } from '@/packages/ui/kit';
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
  const [preview, setPreview] = useState<TableThemeId | null>(null);
  const known = useMyLevel();
  const level = props.level === undefined ? known : props.level;
  const { categories, categoriesLabel, rule } = storeWords[lang];

  const shelf = () => {
    switch (section) {
      case 'sets':
        return <ThemeShelf lang={lang} onOpen={setPreview} />;
      case 'backs':
        return <BackShelf lang={lang} onOpen={setPreview} />;
      case 'frames':
        return <FrameShelf frames={PROFILE_FRAMES} lang={lang} me={me} />;
      case 'emotes':
        return <EmoteShelf lang={lang} />;
      case 'packs':
        return <PackShelf lang={lang} onOpenPack={onOpenPack} onPlay={onPlay} />;
    }
  };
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
        onChange={setSection}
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
