/*
 * Lets the players choose variant, opponent, level, match length and names, next to a still board
 * that previews the variant. The form owns none of these values: each change goes up through
 * `onChange` as a complete set and comes back as `choices`. Start turns the typed names into
 * players with faces and hands everything to `onStart`, which has the final say on whether they
 * will do.
 */
import type { Locale } from '@/contracts/locales';
import { useGameFaces } from '@/games/kit/GameIdentity';
import { GameRoster } from '@/games/kit/GameRoster';
import { RulesText } from '@/games/kit/RulesText';
import { GameButton, GameChoices, GameText } from '@/games/kit/ui';
import { addFaces, type Player } from '@/games/session/roster';
import { SideBySide } from '@/packages/ui/SideBySide';
import { fill, isRtl } from '@/packages/ui/text';

import { TawlaBoard } from './board/TawlaBoard';
import { tawlaCopy } from './copy';
import type { TawlaTerms } from './record';
import { TAWLA_LEVELS } from './rules/computer';
import { newTawla, TAWLA_MATCH_TARGETS } from './rules/state';

const VARIANTS = ['frangi', 'mahbusa'] as const;
const OPPONENTS = ['computer', 'person'] as const;
const COMPUTER_FACE = 41;

/**
 * `names` holds the text as typed. The players that `onStart` receives under the same name are
 * objects with a face.
 */
type SetupChoices = TawlaTerms & { names: string[] };

/**
 * There are two names even against the computer, because the form reads and keeps the second one.
 */
export const firstChoices = (opponent: TawlaTerms['opponent']): SetupChoices => ({
  names: ['', ''],
  variant: 'frangi',
  opponent,
  level: 'normal',
  matchTo: 3,
});

type TawlaSetupProps = {
  lang: Locale;
  side: number;
  disabled: boolean;
  choices: SetupChoices;
  onChange: (choices: SetupChoices) => void;
  onStart: (options: TawlaTerms & { names: Player[] }) => void;
};

export function TawlaSetup(props: TawlaSetupProps) {
  const { lang, side, disabled, choices, onChange, onStart } = props;
  const { names, variant, opponent, level, matchTo } = choices;
  const { faces } = useGameFaces();
  const words = tawlaCopy[lang];
  const rtl = isRtl(lang);
  // Decides three things together: whether the level is shown, whether one name or two are asked
  // for, and who fills the second seat.
  const solo = opponent === 'computer';

  // `choice` is spread last so that it wins over the old value. When a solo player edits the name,
  // the roster passes `[next[0], names[1]]`, so a second name typed earlier is back if the
  // opponent becomes a person again.
  const choose = (choice: Partial<SetupChoices>) => onChange({ ...choices, ...choice });
  // Against the computer a blank name becomes the word for "you", and the second seat goes to the
  // computer whatever was typed there: `['  ', 'Dana']` starts as You and Computer in English. For
  // two people the names go on as they are, and equal ones are not caught here.
  const start = () => {
    const [first, second] = addFaces(names, faces);
    const players = solo
      ? [
          { ...first, name: first.name.trim() || words.you },
          { name: words.computerName, face: COMPUTER_FACE },
        ]
      : [first, second];
    // The level is sent for two people as well, although the form hides it then.
    onStart({ variant, opponent, level, matchTo, names: players });
  };

  return (
    <SideBySide gap={18} lang={lang}>
      <>
        <TawlaBoard
          board={newTawla({ variant })}
          label={`${words.board} · ${words.variants[variant]}`}
          side={Math.round(side * 0.62)}
          still
        />
        <RulesText lang={lang}>{words.rules}</RulesText>
        <GameText rtl={rtl}>{words.variantLabel}</GameText>
        <GameChoices
          lang={lang}
          onChange={(next) => choose({ variant: next })}
          options={optionsOf(VARIANTS, words.variants)}
          value={variant}
        />
        <RulesText lang={lang}>{words.variantNotes[variant]}</RulesText>
      </>
      <>
        <GameText rtl={rtl}>{words.opponentLabel}</GameText>
        <GameChoices
          lang={lang}
          onChange={(next) => choose({ opponent: next })}
          options={optionsOf(OPPONENTS, words.opponents)}
          value={opponent}
        />
        {solo && (
          <>
            <GameText rtl={rtl}>{words.levelLabel}</GameText>
            <GameChoices
              lang={lang}
              onChange={(next) => choose({ level: next })}
              options={optionsOf(TAWLA_LEVELS, words.levels)}
              value={level}
            />
          </>
        )}
        <GameText rtl={rtl}>{words.matchLabel}</GameText>
        <GameChoices
          lang={lang}
          onChange={(next) => choose({ matchTo: next })}
          options={TAWLA_MATCH_TARGETS.map((n) => ({
            value: n,
            label: fill(words.matchTo, { n }),
          }))}
          value={matchTo}
        />
        <GameRoster
          lang={lang}
          max={solo ? 1 : 2}
          min={solo ? 1 : 2}
          names={solo ? names.slice(0, 1) : names}
          onChange={(next) => choose({ names: solo ? [next[0], names[1]] : next })}
        />
        <GameButton disabled={disabled} onPress={start} testID="tawla-start">
          {words.start}
        </GameButton>
      </>
    </SideBySide>
  );
}

/**
 * Keeps the order of `values`. The type of `labels` demands a text for each value, so a new
 * variant or level without its words does not compile.
 */
function optionsOf<Value extends string>(values: readonly Value[], labels: Record<Value, string>) {
  return values.map((value) => ({ value, label: labels[value] }));
}
