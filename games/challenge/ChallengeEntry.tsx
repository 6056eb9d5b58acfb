/*
 * Renders the form that comes before a challenge: a name, a row of faces, and the buttons to
 * create or accept. The component holds no input itself; each change goes to `game`, and the
 * fields show what comes back through its observable state. The block for accepting is built once
 * and placed according to `invited`: right after the name for an invited player, or at the end,
 * below the code field, for others.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ALL_FACES } from '@/contracts/avatars';
import type { Locale } from '@/contracts/locales';
import { Avatar } from '@/packages/ui/Avatar';
import { Action, Field, Paragraph } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { pressOnEnter } from '@/packages/ui/return-key';
import { lineStyle } from '@/packages/ui/text';
import { useObservable } from '@/platform/observable';

import { type ChallengeGame, NAME_LIMIT, playerOf } from './challenge-game';
import { challengeCopy } from './copy';

type ChallengeEntryProps = {
  game: ChallengeGame;
  lang: Locale;
  /** Why the challenge could not be created or accepted. */
  error: ReactNode;
};

/**
 * Lets the player choose a name and a face, then create a challenge or accept a friend's. For a
 * player whom a link has invited, everything needed to accept is in sight.
 */
export function ChallengeEntry({ game, lang, error }: ChallengeEntryProps) {
  const words = challengeCopy[lang];
  const state = useObservable(game);
  // For an invited player the code field and the create button are left out, so the code has to be
  // in `state.entry` already.
  const { busy, invited } = state;
  const { code } = state.entry;
  const { name, avatarId } = playerOf(state);
  // A name of blanks counts as none and blocks both creating and accepting.
  const nameless = name.trim() === '';
  // Also decides which button stands out: with a code typed, creating turns secondary and
  // accepting becomes the main step.
  const hasCode = code.trim() !== '';
  // Shared by the accept button and the return key of both fields, so that the key follows the
  // same conditions as the button.
  const join = {
    disabled: busy || nameless || !hasCode,
    onPress: () => void game.join(lang),
  };
  // `error` sits here, so it appears next to the accept button in both layouts.
  const accept = (
    <>
      <Action {...join} icon="ui-link" lang={lang} secondary={!hasCode}>
        {words.join}
      </Action>
      {error}
    </>
  );
  return (
    <>
      <Field
        {...pressOnEnter(join)}
        autoCorrect={false}
        editable={!busy}
        label={words.name}
        lang={lang}
        maxLength={NAME_LIMIT}
        onChangeText={(text) => game.rename(text)}
        value={name}
      />
      {invited && accept}
      <Paragraph lang={lang}>{words.face}</Paragraph>
      <View aria-label={words.face} role="toolbar" style={[styles.faces, lineStyle(lang)]}>
        {ALL_FACES.map((id) => {
          // Exactly the face that `playerOf` returns is marked, whether or not the player picked
          // it.
          const chosen = id === avatarId;
          return (
            <Press
              aria-label={`${words.face} ${id}`}
              aria-selected={chosen}
              disabled={busy}
              key={id}
              onPress={() => game.chooseFace(id)}
              role="button"
              style={[styles.face, chosen && styles.chosen]}
            >
              <Avatar id={id} size={40} />
            </Press>
          );
        })}
      </View>
      {!invited && (
        <>
          <Action
            disabled={busy || nameless}
            icon="tpl-nuvra"
            lang={lang}
            onPress={() => void game.create(lang)}
            secondary={hasCode}
          >
            {words.create}
          </Action>
          <Field
            {...pressOnEnter(join)}
            autoCapitalize="none"
            autoCorrect={false}
            editable={!busy}
            label={words.code}
            lang={lang}
            onChangeText={(text) => game.typeCode(text)}
            value={code}
          />
          {accept}
        </>
      )}
    </>
  );
}

/**
 * Each face has a transparent border of the same width as the mint one, so choosing it does not
 * move the others. A 40-point avatar with 3 of padding and 2 of border on each side is 50 wide,
 * and a radius of 25 makes that a circle.
 */
const styles = StyleSheet.create({
  faces: { flexWrap: 'wrap', justifyContent: 'center', rowGap: 4 },
  face: { padding: 3, borderRadius: 25, borderWidth: 2, borderColor: 'transparent' },
  chosen: { borderColor: palette.mint },
});
