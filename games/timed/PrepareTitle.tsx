/*
 * Shows the form in which a title is typed or drawn at random before a charades turn. It keeps no
 * state: the draft and the category belong to the parent, and each change goes back through a
 * callback. Saving passes nothing, since the parent already holds the draft and decides whether it
 * is acceptable.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameButton, GameChoices, GameInput, GameText } from '@/games/kit/ui';
import { pressOnEnter } from '@/packages/ui/return-key';
import { colon, fill, isRtl } from '@/packages/ui/text';
import { timedCopy } from '@/words/timed';

import {
  charadesCategoriesFor,
  charadesCategoryName,
  freshTitles,
  type CharadesCategory,
} from './charades';
import { MAX_SECRET } from './rules';

/** A title that has not been saved yet. One that was drawn from the app's list has a hint. */
type Draft = { title: string; hint: string };

type PrepareTitleProps = {
  lang: Locale;
  writer: string;
  team: string;
  /** The titles that were chosen for earlier turns. */
  acted: readonly string[];
  draft: Draft;
  /**
   * Typing sends an empty hint along with the text, so the hint of a drawn title disappears as
   * soon as that title is edited.
   */
  onDraft: (draft: Draft) => void;
  category: CharadesCategory['id'];
  onCategory: (category: CharadesCategory['id']) => void;
  onSave: () => void;
};

/** Lets one team choose the title that the other team has to act out. */
export function PrepareTitle(props: PrepareTitleProps) {
  const { lang, writer, team, acted, draft, onDraft, category, onCategory, onSave } = props;
  const words = timedCopy[lang];
  const rtl = isRtl(lang);
  // The title now on show is left out, recognised by its hint, so drawing again gives a different
  // one. A typed title has no hint and so excludes nothing.
  const others = freshTitles(lang, acted, category).filter(({ hint }) => hint !== draft.hint);
  // With three titles left the index is 0, 1 or 2. With none left there would be nothing to pass
  // on, which is why the button is disabled then.
  const draw = () => onDraft(others[Math.floor(Math.random() * others.length)]);
  return (
    <>
      <GameText rtl={rtl} title>
        {fill(words.writes, { writer, team })}
      </GameText>
      <GameText rtl={rtl}>{words.prepareHint}</GameText>
      <View style={styles.group}>
        <GameInput
          label={words.secret}
          maxLength={MAX_SECRET}
          onChangeText={(title) => onDraft({ title, hint: '' })}
          returnKey={pressOnEnter({ onPress: onSave })}
          rtl={rtl}
          value={draft.title}
        />
        {draft.hint !== '' && (
          <GameText center>{`${words.hintLabel}${colon(lang)}${draft.hint}`}</GameText>
        )}
      </View>
      <View style={styles.group}>
        <GameText rtl={rtl}>{words.drawCategory}</GameText>
        <GameChoices
          lang={lang}
          onChange={onCategory}
          options={charadesCategoriesFor(lang).map((id) => ({
            value: id,
            label: charadesCategoryName(lang, id),
          }))}
          value={category}
        />
      </View>
      <GameButton disabled={others.length === 0} onPress={draw} secondary>
        {draft.hint === '' ? words.drawTitle : words.drawAgain}
      </GameButton>
      <GameButton onPress={onSave}>{words.save}</GameButton>
    </>
  );
}

const styles = StyleSheet.create({ group: { gap: 5 } });
