/*
 * Shows three ways into the games as panels and a link, and reports each tap to its parent without
 * navigating itself. The only state is the card game picked in the second panel, which both
 * buttons of that panel hand on. While `disabled` is set, all the buttons and the link are
 * blocked, but another card game can still be picked.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { CARD_GAMES, type CardGame } from '@/contracts/table/games';
import { NotebookMark } from '@/games/kit/marks';
import { gameTitle } from '@/games/library/catalog';
import { Choices } from '@/packages/ui/Choices';
import { Action, ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { LinkRow } from '@/packages/ui/LinkRow';
import { QuietAction } from '@/packages/ui/QuietAction';
import { lineStyle } from '@/packages/ui/text';
import { lobbyCopy } from '@/words/lobby';
import { scoreCopy } from '@/words/score/score-copy';

import { playCopy } from './play-copy';

/**
 * The same list as `CARD_GAMES`, not a copy. A game added there appears among the choices here,
 * and its name comes from the catalogue.
 */
export const HOME_CARD_GAMES = CARD_GAMES;

type HomePlayProps = {
  lang: Locale;
  disabled?: boolean;
  onNotebook: () => void;
  /**
   * Leave this out where playing alone is not offered: the button is then not drawn at all, rather
   * than drawn as disabled.
   */
  onSolo?: (game: CardGame) => void;
  onFriends: (game: CardGame) => void;
  onGames: () => void;
};

/**
 * Leads from the home screen to the games: the score book, the card tables, and all other games.
 */
export function HomePlay({
  lang,
  disabled = false,
  onNotebook,
  onSolo,
  onFriends,
  onGames,
}: HomePlayProps) {
  // The first choice must be one of `HOME_CARD_GAMES`, or no option would match the value. The
  // pick is forgotten when the component is removed, so a return to the home screen starts with
  // this game again.
  const [chosen, setChosen] = useState<CardGame>('trix');
  const words = playCopy[lang];
  const line = lineStyle(lang);

  return (
    <View style={ui.stack}>
      <Heading lang={lang} small>
        {words.title}
      </Heading>

      <Panel>
        <View style={[ui.row, line, styles.head]}>
          <NotebookMark size={72} />
          <View style={styles.rest}>
            <Heading lang={lang} small>
              {scoreCopy[lang].title}
            </Heading>
            <Paragraph lang={lang}>{scoreCopy[lang].tagline}</Paragraph>
          </View>
        </View>
        <QuietAction disabled={disabled} lang={lang} onPress={onNotebook}>
          {words.openBook}
        </QuietAction>
      </Panel>

      <Panel>
        <View style={[ui.row, line, styles.head]}>
          <ArtIcon name="tpl-cards" size={64} />
          <View style={styles.rest}>
            <Heading lang={lang} small>
              {words.tables}
            </Heading>
            <Paragraph lang={lang}>{words.tablesSub}</Paragraph>
          </View>
        </View>
        <Choices
          label={words.tables}
          lang={lang}
          name={(game) => gameTitle(game, lang)}
          onChange={setChosen}
          oneLine
          options={HOME_CARD_GAMES}
          value={chosen}
        />
        {onSolo && (
          <QuietAction disabled={disabled} lang={lang} onPress={() => onSolo(chosen)}>
            {lobbyCopy[lang].solo}
          </QuietAction>
        )}
        <Action disabled={disabled} lang={lang} onPress={() => onFriends(chosen)} secondary>
          {words.friends}
        </Action>
      </Panel>

      <LinkRow
        disabled={disabled}
        icon="ui-cards"
        lang={lang}
        line={words.allSub}
        onPress={onGames}
        title={words.allGames}
      />
    </View>
  );
}

/**
 * The texts ask for 130 beside the picture. With the notebook of 72 that makes 202 plus the gap;
 * in a narrower row they wrap below it and, since they may grow, take the whole line.
 */
const styles = StyleSheet.create({
  // On a page that the browser enlarges, the texts go below the picture before a word is broken.
  head: { flexWrap: 'wrap' },
  rest: { flexGrow: 1, flexShrink: 1, flexBasis: 130 },
});
