/*
 * Finds addresses for a typed text and hands the chosen one to the parent. The query, the results
 * and the progress live in a PlaceSearcher, made once for each mounted component; this component
 * passes typing, searching and choosing on to it and draws the state it publishes. The credits at
 * the bottom follow from the results on screen.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { originFor } from '@/account/web-origin';
import type { Locale } from '@/contracts/locales';
import type { PlaceCandidate } from '@/contracts/place-search';
import { Action, ErrorLine, Field, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { nameStyle, textStyle, wordScale } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { openAddress } from '@/platform/links';
import { useObservable } from '@/platform/observable';
import { settings } from '@/platform/settings';

import { coordinatesText } from './pin';
import { searchCopy } from './search-copy';
import { canSearch, creditsFor, PlaceSearcher } from './searcher';

/**
 * The pages behind the two credit links. OpenStreetMap asks to be named where its data is shown,
 * so the link belongs with the results.
 */
const OSM_PAGE = 'https://www.openstreetmap.org/copyright';
const PDOK_PAGE = 'https://www.pdok.nl/introductie/-/article/pdok-locatieserver-1';

type PlaceSearchProps = {
  lang: Locale;
  /**
   * Read once, on mounting; a later change of this prop does not reach the search field.
   */
  initialQuery?: string;
  onSelect: (hit: PlaceCandidate) => void;
};

export function PlaceSearch({ lang, initialQuery = '', onSelect }: PlaceSearchProps) {
  // The function form of useState creates the searcher on the first render only. A new one on each
  // render would lose the query and the results.
  const [searcher] = useState(() => new PlaceSearcher(initialQuery, originFor(settings.webOrigin)));
  const state = useObservable(searcher);
  // React calls `stop` on unmounting, as a plain function, so it must not depend on being called
  // as a method of the searcher.
  useEffect(() => searcher.stop, [searcher]);

  // `message` is a key, not a text. "review" is no error and goes to the live region; other keys
  // are looked up in searchCopy, so a new one needs words in each language.
  const { query, hits, busy, message } = state;
  const words = searchCopy[lang];
  const credits = creditsFor(hits);
  // Shared by the button and the keyboard's search key. Only the button asks canSearch first. The
  // language is the one at the time of the search.
  const search = () => void searcher.search(lang);
  // The page cannot be opened on a phone without a browser. That is ignored, since the credit
  // itself is on the screen.
  const open = (page: string) => void openAddress(page).catch(() => undefined);

  return (
    <View style={ui.stack}>
      <Paragraph lang={lang}>{words.scope}</Paragraph>
      <Field
        autoCapitalize="words"
        editable={!busy}
        label={words.query}
        lang={lang}
        maxLength={120}
        onChangeText={(text) => searcher.type(text)}
        onSubmitEditing={search}
        returnKeyType="search"
        value={query}
      />
      <Action disabled={!canSearch(state)} icon="ui-pin" lang={lang} onPress={search} secondary>
        {busy ? words.searching : words.search}
      </Action>
      {hits.map((hit) => {
        // Serves both the visible line and the hint for screen readers, since the aria-label
        // carries the address alone.
        const coordinates = coordinatesText(hit);
        return (
          <Press
            accessibilityHint={`${words.coordinates} ${coordinates}`}
            aria-label={hit.address}
            key={hit.id}
            onPress={() => {
              // The parent gets the place before the searcher changes its own state. No selection
              // is kept in this component.
              onSelect(hit);
              searcher.choose(hit);
            }}
            role="button"
            style={styles.hit}
          >
            <Text style={[styles.address, nameStyle(lang)]}>{hit.address}</Text>
            <Text style={[ui.body, textStyle(lang), styles.ltr]}>{coordinates}</Text>
          </Press>
        );
      })}
      <ErrorLine lang={lang}>{message && message !== 'review' ? words[message] : ''}</ErrorLine>
      <LiveRegion urgent>
        {message === 'review' && (
          <Paragraph accent lang={lang}>
            {words.review}
          </Paragraph>
        )}
      </LiveRegion>
      {credits.osm && (
        <Credit lang={lang} onPress={() => open(OSM_PAGE)}>
          {words.osm}
        </Credit>
      )}
      {credits.pdok && (
        <Credit lang={lang} onPress={() => open(PDOK_PAGE)}>
          {words.attribution}
        </Credit>
      )}
    </View>
  );
}

/**
 * The child must be a plain string, because wordScale works on the words themselves.
 */
type CreditProps = { children: string; lang: Locale; onPress: () => void };

/** Names a source of the addresses, and opens its page outside the app. */
function Credit({ children, lang, onPress }: CreditProps) {
  // The limit on the font scale depends on the credit's words, so that a large system font does
  // not enlarge them without bound.
  return (
    <Press onPress={onPress} role="link" style={[ui.frameless, styles.credit]}>
      <Text
        maxFontSizeMultiplier={wordScale(children, 36)}
        style={[styles.creditText, textStyle(lang)]}
      >
        {children}
      </Text>
    </Press>
  );
}

/**
 * `ltr` comes after textStyle in the list of styles and so wins from it: latitude stays before
 * longitude in Arabic too.
 */
const styles = StyleSheet.create({
  credit: { minHeight: 44, justifyContent: 'center' },
  creditText: {
    fontFamily: fonts.label,
    fontSize: 12,
    lineHeight: 19,
    color: palette.lavender,
    textDecorationLine: 'underline',
  },
  hit: {
    minHeight: 56,
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.night,
  },
  address: { fontFamily: fonts.label, fontSize: 14, lineHeight: 22, color: palette.cream },
  ltr: { writingDirection: 'ltr' },
});
