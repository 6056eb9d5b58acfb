/*
 * Draws samples of the pieces that game screens share, in the language that the caller passes.
 * `GamesKit` puts two sets of samples below one `GameIdentity`, since the name rows pass what is
 * typed to the hook `useGameFaces`. The words come from one table with an entry per language, and
 * the handlers either change state inside the sample or do nothing. Nothing typed or chosen here
 * is stored, so it is gone once the samples unmount.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { BotMark } from '@/games/kit/BotMark';
import { GameIdentity, PlayerFace, useGameFaces } from '@/games/kit/GameIdentity';
import { font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { NotebookMark, TawlaMark } from '@/games/kit/marks';
import {
  ModePill,
  NameField,
  SheetAlert,
  SheetButton,
  SheetCard,
  SheetChip,
  SheetFace,
  SheetText,
  SheetTitle,
  StepDots,
} from '@/games/kit/notebook';
import { gameStyles } from '@/games/kit/styles';
import {
  GameButton,
  GameCard,
  GameChoices,
  GameHeader,
  GameInput,
  GameStats,
  GameText,
} from '@/games/kit/ui';
import { signedNumber } from '@/packages/ui/numbers';
import { isRtl } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { SampleGroup } from './SampleGroup';

/**
 * The words that the samples need in one language. No field is optional, so a language that lacks
 * one of them does not compile.
 */
type Samples = {
  game: string;
  prompt: string;
  line: string;
  error: string;
  start: string;
  later: string;
  name: string;
  round: string;
  points: string;
  computer: string;
  /**
   * A tuple, not `string[]`, because the samples read positions 0, 1 and 2 directly. The three
   * labels of a language must differ from each other: `NotebookPieces` uses them as React keys.
   */
  levels: [string, string, string];
};

/**
 * `Record<Locale, …>` ties this table to the list of locales, so a new locale fails to compile
 * until it has its texts here. The entries need not translate each other. They also differ in
 * length, which shows how a piece copes with long words: the German `start` has 33 characters and
 * the English one has 14. The Arabic and English `game` texts are shown in other languages too, in
 * the centred line of `GamePieces`.
 */
const samples: Record<Locale, Samples> = {
  ar: {
    game: 'مين فينا؟',
    prompt: 'مين فينا بينام أول واحد بكل سهرة؟',
    line: 'كل واحد بيصوّت بالسر، وبعدين منكشف النتيجة سوا.',
    error: 'لازم لاعبين اتنين على الأقل.',
    start: 'ابدأ اللعبة',
    later: 'كمّل بعدين',
    name: 'اسم اللاعب',
    round: 'الجولة',
    points: 'النقاط',
    computer: 'لاعب كمبيوتر',
    levels: ['خفيف', 'وسط', 'جريء'],
  },
  en: {
    game: 'Who among us?',
    prompt: 'Who falls asleep first at every gathering?',
    line: 'Everybody votes in secret, then we look at the result together.',
    error: 'It takes two players at least.',
    start: 'Start the game',
    later: 'Continue later',
    name: 'Player’s name',
    round: 'Round',
    points: 'Points',
    computer: 'Computer player',
    levels: ['Light', 'Medium', 'Bold'],
  },
  nl: {
    game: 'Wie van ons?',
    prompt: 'Wie valt op elke avond als eerste in slaap?',
    line: 'Iedereen stemt in het geheim, daarna bekijken we samen de uitslag.',
    error: 'Er zijn minstens twee spelers nodig.',
    start: 'Spel beginnen',
    later: 'Later verdergaan',
    name: 'Naam van de speler',
    round: 'Ronde',
    points: 'Punten',
    computer: 'Computerspeler',
    levels: ['Luchtig', 'Gemiddeld', 'Gewaagd'],
  },
  de: {
    game: 'Wer von uns? Die Freundesrunde',
    prompt: 'Wer verabschiedet sich mit Gutenachtgeschichten?',
    line: 'Alle stimmen geheim ab, danach schauen wir uns das Abstimmungsergebnis gemeinsam an.',
    error: 'Es braucht mindestens zwei Mitspielerinnen oder Mitspieler.',
    start: 'Mannschaftsaufstellung übernehmen',
    later: 'Später weiterspielen',
    name: 'Name der Mitspielerin oder des Mitspielers',
    round: 'Spielrunde',
    points: 'Gesamtpunktzahl',
    computer: 'Computerspieler',
    levels: ['Locker', 'Mittel', 'Herausfordernd'],
  },
  fr: {
    game: 'Qui parmi nous ?',
    prompt: 'Qui s’endort en premier à chaque soirée ?',
    line: 'Chacun vote en secret, puis on découvre le résultat ensemble.',
    error: 'Il faut au moins deux joueurs.',
    start: 'Commencer la partie',
    later: 'Continuer plus tard',
    name: 'Nom du joueur',
    round: 'Manche',
    points: 'Points',
    computer: 'Joueur ordinateur',
    levels: ['Léger', 'Moyen', 'Osé'],
  },
};

/**
 * Fills a required handler where a sample shows a fixed look. It takes no parameters, yet
 * TypeScript accepts it where a handler receives a value, as in `onChange`.
 */
const nothing = () => undefined;

/**
 * Pairs a face with the name field of the same player. `slot` goes both to the face, as its index,
 * and to `suggest`, so the two always speak of the same player. Two rows with the same slot would
 * report their names for one player.
 */
function PlayerRow({ slot, lang }: { slot: number; lang: Locale }) {
  // Needs the `GameIdentity` that `GamesKit` renders above this row.
  const { suggest } = useGameFaces();
  const [name, setName] = useState('');
  return (
    <View style={[gameStyles.row, rowOf(lang)]}>
      <PlayerFace index={slot} />
      <View style={styles.rest}>
        <GameInput
          label={samples[lang].name}
          onChangeText={(text) => {
            // The field is controlled: without `setName`, its `value` would stay empty while
            // somebody types. `suggest` gets the same raw text at every change, including an empty
            // string once the field is cleared.
            setName(text);
            suggest(slot, text);
          }}
          rtl={isRtl(lang)}
          value={name}
        />
      </View>
    </View>
  );
}

/**
 * Shows the pieces of the general game look. Of the three `GameChoices`, the first one reacts, the
 * second stays on "board" because its handler does nothing, and the third is disabled with its
 * first option chosen. The ten faces at the end of the fields have the indexes 0 to 9, and the
 * first two of these are also the slots of the name rows.
 */
function GamePieces({ lang }: { lang: Locale }) {
  const text = samples[lang];
  const rtl = isRtl(lang);
  // Holds a position in `text.levels`, not a label, so it means the same in each language. It
  // starts at 1, the middle one of three.
  const [level, setLevel] = useState(1);
  // Kept as text, although the field is numeric, because the field can be empty and takes a string
  // as its value.
  const [points, setPoints] = useState('');
  // Turns each label's position into the value of its option. In English this gives 0 for "Light",
  // 1 for "Medium" and 2 for "Bold", so the initial level of 1 marks "Medium".
  const levels = text.levels.map((label, value) => ({ value, label }));
  return (
    <>
      <SampleGroup name="Texts">
        <GameHeader icon="game-who" lang={lang} title={text.game} />
        <GameText rtl={rtl}>{text.line}</GameText>
        <GameText rtl={rtl} small>
          {text.line}
        </GameText>
        <GameText error rtl={rtl}>
          {text.error}
        </GameText>
        <GameText center>{`${samples.ar.game} · ${samples.en.game}`}</GameText>
        <GameStats
          items={[
            { label: text.round, value: '3 / 10' },
            { label: text.points, value: signedNumber(-12) },
          ]}
          lang={lang}
        />
      </SampleGroup>
      <SampleGroup name="Choices">
        <GameChoices lang={lang} onChange={setLevel} options={levels} value={level} />
        <GameChoices
          lang={lang}
          onChange={nothing}
          options={[
            { value: 'score', label: text.points, art: <NotebookMark size={26} /> },
            { value: 'board', label: text.game, art: <TawlaMark size={26} /> },
          ]}
          value="board"
        />
        <GameChoices disabled lang={lang} onChange={nothing} options={levels} value={0} />
      </SampleGroup>
      <SampleGroup name="Buttons">
        <GameButton onPress={nothing}>{text.start}</GameButton>
        <GameButton onPress={nothing} secondary>
          {text.later}
        </GameButton>
        <GameButton disabled onPress={nothing}>
          {text.start}
        </GameButton>
      </SampleGroup>
      <SampleGroup name="Fields and faces">
        <PlayerRow lang={lang} slot={0} />
        <PlayerRow lang={lang} slot={1} />
        <GameInput
          label={text.points}
          maxLength={4}
          numeric
          onChangeText={setPoints}
          rtl={rtl}
          value={points}
        />
        <View style={styles.wrap}>
          {Array.from({ length: 10 }, (_, index) => (
            <PlayerFace index={index} key={index} size={44} />
          ))}
        </View>
      </SampleGroup>
      <SampleGroup name="Prompt cards">
        <GameCard icon="game-who" label={text.levels[1]} title={text.prompt} />
        <GameCard blue icon="game-proverb" label={text.levels[2]} title={text.game} />
      </SampleGroup>
      <SampleGroup name="Marks">
        <View style={styles.wrap}>
          <NotebookMark label={text.points} />
          <TawlaMark size={96} />
          <View>
            <PlayerFace index={2} size={60} />
            <BotMark label={text.computer} />
          </View>
          <BotMark inline label={text.computer} />
        </View>
      </SampleGroup>
    </>
  );
}

/**
 * Shows the pieces of the notebook look. `StepDots` counts from zero, while its label counts from
 * one: `at={1}` goes with "2 / 4". The level chips share one state and act as radio buttons,
 * whereas the gold chip is a checkbox with a state of its own. The two team cards are made from
 * the numbers 0 and 1: these give faces 0 and 7, and scores of -0 and -120, so `signedNumber` also
 * meets JavaScript's negative zero. The "66" added to a team's ink is an alpha of 40%, which works
 * only if `teamInk` returns a six-digit hex colour.
 */
function NotebookPieces({ lang }: { lang: Locale }) {
  const text = samples[lang];
  // Shown in the first team's field only. The second field keeps the Arabic game name in every
  // language, so a right-to-left name can be seen in a left-to-right page.
  const [name, setName] = useState('');
  // The position of the chosen chip. A single number can match just one index, which keeps the
  // group to one choice.
  const [level, setLevel] = useState(0);
  // Independent of `level`, although the checkbox borrows the label of the third level.
  const [bold, setBold] = useState(true);
  return (
    <SampleGroup name="Notebook">
      <StepDots at={1} count={4} label={`${text.round} 2 / 4`} lang={lang} />
      <SheetCard>
        <SheetTitle lang={lang}>{text.game}</SheetTitle>
        <SheetText lang={lang}>{text.line}</SheetText>
        <ModePill text={text.levels[1]} />
        <View role="radiogroup" style={[styles.chips, rowOf(lang)]}>
          {text.levels.map((label, index) => (
            <SheetChip
              key={label}
              label={label}
              lang={lang}
              on={index === level}
              onPress={() => setLevel(index)}
              role="radio"
              wide
            />
          ))}
        </View>
        <View style={[styles.chips, rowOf(lang)]}>
          <SheetChip
            label={text.levels[2]}
            lang={lang}
            on={bold}
            onPress={() => setBold(!bold)}
            role="checkbox"
            tone={INK.gold}
          />
          <SheetChip label="+" a11y={text.start} lang={lang} onPress={nothing} />
          <SheetChip disabled label={text.levels[0]} lang={lang} onPress={nothing} />
        </View>
      </SheetCard>
      {[0, 1].map((team) => (
        <SheetCard edge={teamInk(team)} glow={team === 0} key={team}>
          <View style={[gameStyles.row, rowOf(lang)]}>
            <SheetFace face={team * 7} label={text.name} ring={teamInk(team)} />
            <NameField
              borderColor={`${teamInk(team)}66`}
              hint={text.name}
              label={text.name}
              lang={lang}
              maxLength={24}
              onChangeText={setName}
              value={team === 0 ? name : samples.ar.game}
            />
            <Text style={[font.number, styles.score]}>{signedNumber(-120 * team)}</Text>
          </View>
        </SheetCard>
      ))}
      <SheetButton icon="ui-trophy" label={text.start} lang={lang} onPress={nothing} />
      <SheetButton compact label={text.start} lang={lang} onPress={nothing} />
      <SheetButton kind="secondary" label={text.later} lang={lang} onPress={nothing} />
      <SheetButton kind="danger" label={text.later} lang={lang} onPress={nothing} />
      <SheetButton kind="quiet" label={text.later} lang={lang} onPress={nothing} />
      <SheetButton disabled label={text.start} lang={lang} onPress={nothing} />
      <SheetAlert lang={lang}>{text.error}</SheetAlert>
    </SampleGroup>
  );
}

/**
 * One `GameIdentity` surrounds both sets. Moving `GamePieces` out of it would leave the name rows
 * without the provider that they are drawn under.
 */
export function GamesKit({ lang }: { lang: Locale }) {
  return (
    <GameIdentity avatar={17}>
      <GamePieces lang={lang} />
      <NotebookPieces lang={lang} />
    </GameIdentity>
  );
}

/**
 * `chips` sets no direction, because it is combined with `rowOf(lang)`, which depends on the
 * language. `wrap` is a plain row in all languages. `rest` lets the name field take the width that
 * the face leaves.
 */
const styles = StyleSheet.create({
  rest: { flex: 1 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  chips: { flexWrap: 'wrap', gap: 8 },
  score: { fontSize: 20 },
});
