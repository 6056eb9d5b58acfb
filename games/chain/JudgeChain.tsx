import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameInput, GamePanel, GameText } from '@/games/kit/ui';
import { isolate, isRtl, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { chainCopy } from './copy';

/**
 * A chain with more words than this is written smaller, or the field for the new word could lie
 * below the screen.
 */
const SHORT_CHAIN = 5;

type JudgeChainProps = {
  lang: Locale;
  chain: readonly string[];
  /** The new word as it is being typed. */
  word: string;
  onWord: (word: string) => void;
  onCorrect: () => void;
  onWrong: () => void;
};

/** Shows the chain, so that the players can compare it with what was recited. */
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
        <Text
          style={[
            gameStyles[chain.length > SHORT_CHAIN ? 'chipLabel' : 'title'],
            textStyle(lang),
            styles.chain,
          ]}
        >
          {chain.map(isolate).join(rtl ? ' ← ' : ' → ') || '—'}
        </Text>
      </GamePanel>
      <GameInput label={words.word} onChangeText={onWord} rtl={rtl} value={word} />
      <GameButton onPress={onCorrect}>{words.correct}</GameButton>
      {/* Before the first word there was nothing to recite, so nobody can be wrong. */}
      {chain.length > 0 && (
        <GameButton onPress={onWrong} secondary>
          {words.wrong}
        </GameButton>
      )}
    </>
  );
}

const styles = StyleSheet.create({ chain: { textAlign: 'center' } });
