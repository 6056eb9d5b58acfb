/*
 * Prepares a voting game: the players first choose between one phone and remote play, and for one
 * phone they then set the questions and the names. The settings live in the parent's state, and
 * the controls report just the fields that change through `onChange`. A null `votePlayChoice`
 * stands for the first step, so going back means setting it to null again. Starting builds a deck
 * from the settings, picks numbers with the help of those already seen, and hands the new round to
 * the parent before `onStart` is called.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ExitActions } from '@/games/kit/ExitActions';
import { GameRoster } from '@/games/kit/GameRoster';
import { StartGame } from '@/games/kit/StartGame';
import { gameStyles } from '@/games/kit/styles';
import { GameHeader, GameText } from '@/games/kit/ui';
import { defaultPack, packById, PACKS } from '@/games/packs/packs';
import { LEVELS, type QuestionPack } from '@/games/packs/question-pack';
import { pickNext } from '@/games/questions/question-order';
import { useQuestionPool } from '@/games/questions/use-question-pool';
import { Choices } from '@/packages/ui/Choices';
import { ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import type { IconName } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { QuietAction } from '@/packages/ui/QuietAction';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl, lineStyle } from '@/packages/ui/text';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import { copy } from '@/words/app/copy';
import { partyCopy } from '@/words/party';
import { roomCopy } from '@/words/room';

import type { CustomQuestion } from './custom-questions';
import { CustomQuestions } from './CustomQuestions';
import { deckOf, positionInPack } from './deck';
import type { QuestionList } from './question-list';
import { startGame } from './rules';
import type { ChangeVote, VoteState } from './state';
import { twoCopy } from './two-copy';

type VoteSetupProps = {
  lang: Locale;
  vote: VoteState;
  questions: QuestionList;
  custom: readonly CustomQuestion[];
  /**
   * Takes a partial change. Fields that belong together, such as a pack and its level, have to be
   * sent in one call.
   */
  onChange: ChangeVote;
  /** Called after `onChange` has received a new round. */
  onStart: () => void;
  /**
   * Leaves this screen for remote play. `votePlayChoice` is not changed on this way, so it stays
   * null.
   */
  onRemote: () => void;
  onExit: () => void;
};

export function VoteSetup(props: VoteSetupProps) {
  const { lang, vote, onChange, onRemote, onExit } = props;
  const two = vote.voteGame === 'two';
  const words = copy[lang];
  // The introduction appears exactly once: inside the header in a wide window, and as a paragraph
  // below it in a narrow one.
  const wide = useWideWindow();
  return (
    <View style={[gameStyles.page, vote.votePlayChoice !== null && styles.columns]}>
      <GameHeader
        icon={two ? 'game-two' : 'game-who'}
        lang={lang}
        line={wide && words.setupSub}
        title={two ? twoCopy[lang].title : words.who}
      />
      {!wide && <Paragraph lang={lang}>{words.setupSub}</Paragraph>}
      {vote.votePlayChoice === null ? (
        <View style={ui.stack}>
          <Heading lang={lang} small>
            {words.chooseMode}
          </Heading>
          <Way
            icon="ui-people"
            lang={lang}
            line={words.modeLocalSub}
            onPress={() => onChange({ votePlayChoice: 'local' })}
            title={roomCopy[lang].local}
          />
          <Way
            icon="ui-link"
            lang={lang}
            line={words.modeRemoteSub}
            onPress={onRemote}
            title={roomCopy[lang].remote}
          />
        </View>
      ) : (
        <OnePhone {...props} />
      )}
      <ExitActions lang={lang} actions={[{ label: partyCopy[lang].back, onPress: onExit }]} />
    </View>
  );
}

type WayProps = { lang: Locale; icon: IconName; title: string; line: string; onPress: () => void };

/**
 * The label replaces the content of the button for screen readers, so they read the short title
 * and not the explaining line.
 */
function Way({ lang, icon, title, line, onPress }: WayProps) {
  return (
    <Press
      role="button"
      aria-label={title}
      onPress={onPress}
      style={({ pressed }) => pressed && styles.pressed}
    >
      <Panel>
        <View style={[ui.row, lineStyle(lang)]}>
          <ArtIcon name={icon} size={52} />
          <View style={styles.rest}>
            <Heading lang={lang} small>
              {title}
            </Heading>
            <Paragraph lang={lang}>{line}</Paragraph>
          </View>
        </View>
      </Panel>
    </Press>
  );
}

/**
 * Collects the levels that have at least one question in the pack. A level outside this set would
 * leave nothing to deal, so it cannot be chosen.
 */
const levelsOf = (pack: QuestionPack) => new Set(pack.questions.map(({ level }) => level));

function OnePhone(props: VoteSetupProps) {
  const { lang, vote, questions, custom, onChange, onStart } = props;
  const pool = useQuestionPool();
  const two = vote.voteGame === 'two';
  const words = copy[lang];
  // A stored pack id may no longer exist, in which case the default pack is used. The choice below
  // shows this resolved pack, so what is selected is also what is dealt.
  const pack = packById(vote.votePack) ?? defaultPack();

  const start = () => {
    const deck = deckOf(vote, pack, lang, custom);
    // Works with numbers that differ between packs, which lets `seen` cover all packs of a game in
    // one list.
    const dealt = pickNext(deck, pool.seen(vote.voteGame));
    try {
      // The round needs positions within the pack, while the memory below needs the dealt numbers:
      // position 3 exists in many packs, so remembering positions would mark unrelated questions
      // as seen. `startGame` throws if it cannot make a round from the names.
      const voteRound = startGame(vote.voteNames, dealt.map(positionInPack), vote.voteGame);
      // This comes after `startGame`, so a failed start does not use up any questions. The promise
      // is not awaited, because the game should not wait for the storage.
      void pool.remember(vote.voteGame, dealt);
      // The round must reach the state before `onStart`, which may open the screen that shows it.
      // The same change removes an error left by an earlier attempt.
      onChange({ voteRound, voteSetupError: false });
      onStart();
    } catch {
      // Reports nothing but the flag, which shows the message under the start button. Editing the
      // names clears it again.
      onChange({ voteSetupError: true });
    }
  };

  return (
    <SideBySide lang={lang}>
      <>
        <QuietAction lang={lang} onPress={() => onChange({ votePlayChoice: null })}>
          {words.changeMode}
        </QuietAction>
        {!two && <PackChoice lang={lang} onChange={onChange} pack={pack} vote={vote} />}

        <Panel>
          {(two ? twoCopy[lang].rules : [words.rule1, words.rule2, words.rule3]).map(
            (rule, place) => (
              <Paragraph key={rule} lang={lang}>{`${place + 1} · ${rule}`}</Paragraph>
            ),
          )}
        </Panel>

        <Heading lang={lang} small>
          {words.yourQuestions}
        </Heading>
        <CustomQuestions
          custom={custom}
          lang={lang}
          onChange={onChange}
          questions={questions}
          vote={vote}
        />
      </>
      <>
        <Heading lang={lang} small>
          {words.players}
        </Heading>
        <GameRoster
          lang={lang}
          min={3}
          names={vote.voteNames}
          onChange={(voteNames) => onChange({ voteNames, voteSetupError: false })}
        />
        <StartGame lang={lang} onPress={start} />
        {vote.voteSetupError && (
          <GameText error rtl={isRtl(lang)}>
            {words.playerError}
          </GameText>
        )}
      </>
    </SideBySide>
  );
}

/**
 * `vote.votePack` is just an id, while `pack` is the pack it was resolved to, including the
 * fallback.
 */
type PackChoiceProps = { lang: Locale; vote: VoteState; pack: QuestionPack; onChange: ChangeVote };

/**
 * Changes the pack and the level in one step, so that the state does not hold a level that the new
 * pack lacks. If level 2 is set and the next pack has questions of level 1 only, the level becomes
 * 1; if it has level 2 as well, the choice is kept. Falling back to 1 relies on packs having that
 * level.
 */
function PackChoice({ lang, vote, pack, onChange }: PackChoiceProps) {
  const words = copy[lang];
  // Levels missing from the pack stay visible in the list but cannot be chosen.
  const offered = levelsOf(pack);
  return (
    <>
      <Heading lang={lang} small>
        {words.packLabel}
      </Heading>
      <Choices
        label={words.packLabel}
        lang={lang}
        name={({ title }) => title[lang]}
        onChange={(next) =>
          onChange({
            votePack: next.id,
            voteLevel: levelsOf(next).has(vote.voteLevel) ? vote.voteLevel : 1,
          })
        }
        options={PACKS}
        value={pack}
      />
      <Heading lang={lang} small>
        {words.levelLabel}
      </Heading>
      <Choices
        canChoose={(level) => offered.has(level)}
        label={words.levelLabel}
        lang={lang}
        name={(level) => words[`level${level}`]}
        onChange={(voteLevel) => onChange({ voteLevel })}
        options={LEVELS}
        value={vote.voteLevel}
      />
    </>
  );
}

const styles = StyleSheet.create({
  rest: { flex: 1 },
  // In a wide window, the page needs more width than others for its two columns.
  columns: { maxWidth: '100%' },
  pressed: { opacity: 0.8 },
});
