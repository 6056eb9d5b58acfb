import type { Locale } from '@/contracts/locales';
import { GameButton, GameInput, GamePanel, GameText } from '@/games/kit/ui';
import { isRtl } from '@/packages/ui/text';

import { chainCopy } from './copy';

type JudgeChainProps = {
  lang: Locale;
  chain: readonly string[];
  /** The new word as it is being typed. */
  word: string;
  onWord: (word: string) => void;
  onCorrect: () => void;
  onWrong: () => void;
};

/** The group compares what it heard with the chain. */
export function JudgeChain(props: JudgeChainProps) {
  const { lang, chain, word, onWord, onCorrect, onWrong } = props;
  const words = chainCopy[lang];
  const rtl = isRtl(lang);
  return (
    <>
      <GameText rtl={rtl} title>
        {words.judge}
      </GameText>
      <GameText rtl={rtl}>{chain.length === 0 ? words.empty : words.judgeNote}</GameText>
      <GamePanel>
        <GameText center rtl={rtl} title>
          {chain.join(rtl ? ' ← ' : ' → ') || '—'}
        </GameText>
      </GamePanel>
      <GameInput label={words.word} onChangeText={onWord} rtl={rtl} value={word} />
      <GameButton onPress={onCorrect}>{words.correct}</GameButton>
      <GameButton onPress={onWrong} secondary>
        {words.wrong}
      </GameButton>
    </>
  );
}
