/*
 * Draws the form for opening or joining a table. `TableForm` first works out what is allowed, then
 * chooses a layout: a short one for a link, which can only join, or the full one with identity,
 * game and code, of which a solo player sees less. Edits go to `table.editForm` and come back as
 * `state.form`; only passing things, such as an open list, are kept in the components. `join` and
 * `alone` are plain objects, so that a button and a return key can share the same action and the
 * same rule for when it is disabled.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AvatarCarousel } from '@/account/profile/AvatarCarousel';
import {
  asksForIdentity,
  carouselValue,
  pickedAvatarId,
  seatFace,
} from '@/account/profile/table-identity';
import { LogInAction } from '@/account/screens/LogInAction';
import { suggestFace } from '@/contracts/avatars';
import { failedWith } from '@/contracts/refusals';
import { type RoomGame, traitsOf } from '@/contracts/table/games';
import { gameTitle } from '@/games/library/catalog';
import { LEVELS } from '@/games/packs/question-pack';
import { Avatar } from '@/packages/ui/Avatar';
import { Choices, type ChoicesProps } from '@/packages/ui/Choices';
import { Action, ArtIcon, Field, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { gameIconName } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { QuietAction } from '@/packages/ui/QuietAction';
import { type FormButton, pressOnEnter, type ReturnKey } from '@/packages/ui/return-key';
import { isolate, isRtl, lineStyle, nameLineFit, nameStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { followLink } from '@/platform/links';
import { settings } from '@/platform/settings';
import { durableRoomConfig } from '@/rooms/durable/config';
import { readTableCode } from '@/rooms/join/table-code';
import { codeStyle } from '@/rooms/lobby/code-style';
import { onlySolo } from '@/rooms/online-table/parts/opening';
import { linkElsewhere } from '@/updates/update-links';
import { copy } from '@/words/app/copy';
import { lobbyCopy } from '@/words/lobby';
import { roomCopy } from '@/words/room';
import { trixModeCopy } from '@/words/trix-mode';

import type { TableScreen } from './table-screen';

/**
 * The grid shows the games in this order. A game that is missing here, such as `trix` or
 * `tarneeb`, cannot be picked from the list, though the form can still hold it and show its
 * options.
 */
const GAMES: readonly RoomGame[] = [
  'who',
  'proverb',
  'two',
  'number',
  'write',
  'xo',
  'memory',
  'ludo',
  'domino',
  'chain',
  'yesno',
  'speed',
  'banned',
  'charades',
  'color-cards',
];

/** Games in which a player against the computer has a partner, also played by the computer. */
const SOLO_PARTNER_GAMES: readonly RoomGame[] = ['trix', 'tarneeb', 'domino'];

/**
 * The form for opening or joining a table: the player's name and face, the game, and a table's
 * code.
 */
export function TableForm(screen: TableScreen) {
  const { opening, state, table, onSignIn } = screen;
  const { lang, initialCode } = opening;
  const { form, scope, problem, seatStatus, busy } = state;
  /**
   * Whether the player has typed a code since the form appeared: until then, the field may hold that
   * of their last table.
   */
  const [hasTypedCode, setHasTypedCode] = useState(false);
  const words = roomCopy[lang];
  const solo = onlySolo(opening);
  const online = settings.webOrigin !== '';
  // Needed for opening any table and for joining by code. A name of spaces only is trimmed to
  // nothing and counts as missing.
  const canEnter = seatStatus === 'known' && !busy && form.name.trim() !== '' && online;
  const elsewhere = linkElsewhere(form.code, 'game');
  // Read anew from the raw text on each render, so the field keeps exactly what was typed or
  // pasted.
  const typed = readTableCode(form.code, settings.webOrigin);
  // Where `linkElsewhere` gives a link, joining only means following it, which needs no name and
  // no known seat. Otherwise the player must be able to enter and the code must be readable.
  const canJoin = Boolean(elsewhere) || (canEnter && typed.ok);
  const join = {
    disabled: !canJoin,
    // The link goes first: with one, `table.join` is not called, even if the code could also be
    // read.
    onPress: () => (elsewhere ? followLink(elsewhere) : void table.join()),
  };
  // Null means that the game cannot be played alone here, and the button is left out. A passing
  // hindrance, such as a missing name, only disables it.
  const alone =
    traitsOf(form.game).computer && !durableRoomConfig()
      ? {
          disabled: !canEnter,
          // The rules of a solo table follow the game and not the player's choice in the form:
          // `levantine` is true for dominoes and false for any other game.
          onPress: () => void table.create({ solo: true, levantine: form.game === 'domino' }),
        }
      : null;
  // Joining again would be refused again. A latecomer's next step is one of the chairs above, if
  // there are any.
  const isRefused =
    failedWith(problem?.error, 'already_started', 'room_full', 'seat_taken') &&
    typed.ok &&
    typed.code === problem?.session?.code;
  // Made once for both layouts. With a link, `!(initialCode || hasTypedCode)` is false and the
  // button is bright at once; in the full form it turns bright when a code is typed. A refusal
  // dims it only while the code is the refused one, so typing another code brings it back.
  const joinAction = (
    <Action
      {...join}
      icon="ui-link"
      lang={lang}
      secondary={isRefused || !(initialCode || hasTypedCode)}
    >
      {words.join}
    </Action>
  );
  // Only `null` counts as signed out; an undefined `scope` does not. A refusal for lack of a
  // sign-in brings up the button too, whatever `scope` says.
  const isSignedOut = scope === null || failedWith(problem?.error, 'unauthenticated');
  const logIn = isSignedOut && <LogInAction disabled={busy} lang={lang} onPress={onSignIn} />;

  // The code of a link is shown as text that can be selected, not as a field. All hooks of this
  // component stand above this return, because React needs the same ones on each render.
  if (initialCode) {
    return (
      <>
        <Identity
          {...screen}
          returnKey={{ returnKeyType: 'go', onSubmitEditing: () => canJoin && join.onPress() }}
        />
        {joinAction}
        {logIn}
        <Text selectable style={[styles.code, textStyle(lang)]}>
          {`${words.code} · ${isolate(form.code)}`}
        </Text>
        {!online && <Paragraph lang={lang}>{words.unavailable}</Paragraph>}
      </>
    );
  }
  // Return in the name field starts a solo game when that is possible. In the full form it has no
  // action, as the form goes on below.
  return (
    <>
      {!solo && <Paragraph lang={lang}>{words.intro}</Paragraph>}
      <Identity {...screen} returnKey={solo && alone ? pressOnEnter(alone) : undefined} />
      <GameChoice
        {...screen}
        alone={alone}
        canEnter={canEnter}
        hasTypedCode={hasTypedCode}
        solo={solo}
      />
      {!solo && (
        <>
          <Panel>
            <Field
              {...pressOnEnter(join)}
              autoCapitalize="characters"
              autoCorrect={false}
              editable={!busy}
              label={words.code}
              lang={lang}
              maxLength={2000}
              onChangeText={(code) => {
                // Goes by what is left in the field: clearing it, or leaving only spaces, makes
                // opening a table the next step again.
                setHasTypedCode(code.trim() !== '');
                table.editForm({ code });
              }}
              value={form.code}
            />
            {joinAction}
          </Panel>
          <Paragraph lang={lang}>{online ? words.available : words.unavailable}</Paragraph>
        </>
      )}
      {logIn}
    </>
  );
}

type IdentityProps = TableScreen & {
  /** Missing where the form goes on below the name. */
  returnKey?: ReturnKey;
};

/**
 * The player's name and face: one line when the form already has them, with a link to change them,
 * or else the open fields.
 */
function Identity({ opening, state, table, returnKey }: IdentityProps) {
  const { lang, profile, initialCode } = opening;
  const { form, busy, seatStatus } = state;
  // Set only by the link beside the name. Nothing sets it back, so the fields do not fold up again
  // while this is mounted.
  const [opened, setOpened] = useState(false);
  // Until a face is picked by hand, a player without a known identity gets a new suggestion with
  // each change of the name. Afterwards typing leaves the face alone.
  const [picked, setPicked] = useState(false);
  // Goes by the profile and not by the form, so it does not change while the player types a name.
  const known = !asksForIdentity(profile);
  // After the first change the fields stay open, or they would close while the player types a name.
  const open = opened || form.changedHere || asksForIdentity(form);
  const words = roomCopy[lang];
  const { name, avatarId } = form;

  if (!open) {
    return (
      <View style={[styles.row, lineStyle(lang)]}>
        <Avatar index={seatFace(avatarId)} size={46} />
        <View style={styles.grow}>
          <Paragraph lang={lang}>{words.playingAs}</Paragraph>
          <Text {...nameLineFit} style={[styles.name, nameStyle(lang)]}>
            {name}
          </Text>
        </View>
        <TextLink disabled={busy} onPress={() => setOpened(true)}>
          {words.notYou}
        </TextLink>
      </View>
    );
  }
  // The name field takes the focus by itself only if the form still lacks an identity and its code
  // is that of the link, or empty when there is no link.
  return (
    <>
      <Field
        {...returnKey}
        autoCorrect={false}
        // No keyboard before the app has looked for a saved seat, as its table may replace the
        // whole form.
        autoFocus={
          seatStatus === 'known' && asksForIdentity(form) && form.code === (initialCode ?? '')
        }
        editable={!busy}
        label={words.name}
        lang={lang}
        maxLength={24}
        onChangeText={(typed) =>
          table.editForm({
            name: typed,
            changedHere: true,
            ...(!picked && !known && { avatarId: suggestFace(typed) }),
          })
        }
        value={name}
      />
      <AvatarCarousel
        label={words.face}
        name={name}
        onChange={(index) => {
          setPicked(true);
          // The carousel counts in positions and the form holds avatar ids: `pickedAvatarId`
          // converts on the way out, `carouselValue` on the way back in.
          table.editForm({ avatarId: pickedAvatarId(index), changedHere: true });
        }}
        ring={palette.mint}
        rtl={isRtl(lang)}
        savedAt={0}
        savedLabel=""
        subtitle=""
        value={carouselValue(avatarId)}
      />
      {known && <Paragraph lang={lang}>{words.sameEverywhere}</Paragraph>}
    </>
  );
}

type GameChoiceProps = TableScreen & {
  /**
   * Leaves out the link to change the game, the game's options and the button to open a table for
   * others.
   */
  solo: boolean;
  canEnter: boolean;
  /** Whether the player is about to join a friend's table. */
  hasTypedCode: boolean;
  /** Opens a table against the computer; null for games that cannot be played alone. */
  alone: FormButton | null;
};

/** The game with its options, and the buttons that open a new table. */
function GameChoice(props: GameChoiceProps) {
  const { opening, state, table, solo, canEnter, hasTypedCode, alone } = props;
  const { lang } = opening;
  // Can only become true through the link to change the game, so the list does not open for a solo
  // player.
  const [choosing, setChoosing] = useState(false);
  const { form, busy } = state;
  const { game } = form;
  const words = roomCopy[lang];
  const { solo: soloLabel, soloNote, soloNoteEach } = lobbyCopy[lang];

  // The buttons are drawn so that one next step stands out. Opening a table is bright until a code
  // is typed, then joining takes over; playing alone is bright only for a solo player, who sees
  // neither of the other two.
  return (
    <>
      {choosing ? (
        <View
          aria-label={words.playingGame}
          role="radiogroup"
          style={[styles.grid, lineStyle(lang)]}
        >
          {GAMES.map((id) => (
            <View key={id} style={styles.half}>
              <QuietAction
                chosen={id === game}
                disabled={busy}
                icon={gameIconName(id)}
                lang={lang}
                onPress={() => {
                  // Pressing the game that is already chosen closes the list as well, so the
                  // player can leave it without a change.
                  table.editForm({ game: id });
                  setChoosing(false);
                }}
              >
                {gameTitle(id, lang)}
              </QuietAction>
            </View>
          ))}
        </View>
      ) : (
        <View style={[styles.row, lineStyle(lang)]}>
          <ArtIcon name={gameIconName(game)} size={46} />
          <View style={styles.grow}>
            <Paragraph lang={lang}>{words.playingGame}</Paragraph>
            <Text {...nameLineFit} style={[styles.name, nameStyle(lang)]}>
              {gameTitle(game, lang)}
            </Text>
          </View>
          {!solo && (
            <TextLink disabled={busy} onPress={() => setChoosing(true)}>
              {words.changeGame}
            </TextLink>
          )}
        </View>
      )}
      {!solo && (
        <>
          <GameOptions busy={busy} form={form} lang={lang} table={table} />
          <Action
            disabled={!canEnter}
            icon="tpl-nuvra"
            lang={lang}
            onPress={() => void table.create()}
            secondary={hasTypedCode}
          >
            {words.create}
          </Action>
        </>
      )}
      {alone && (
        <>
          <Action {...alone} icon="ui-cards" lang={lang} secondary={!solo}>
            {soloLabel}
          </Action>
          <Paragraph lang={lang}>
            {SOLO_PARTNER_GAMES.includes(game) ? soloNote : soloNoteEach}
          </Paragraph>
        </>
      )}
    </>
  );
}

type GameOptionsProps = {
  /**
   * These types are taken from `TableScreen` by index, so they follow it when it changes.
   */
  lang: TableScreen['opening']['lang'];
  form: TableScreen['state']['form'];
  table: TableScreen['table'];
  busy: boolean;
};

/**
 * Asks the one question that a game has about its rules, or draws nothing. Each question writes a
 * field of its own, so an answer about one game does not overwrite that about another.
 */
function GameOptions({ lang, form, table, busy }: GameOptionsProps) {
  const { game, level, levantine, trixPartners } = form;
  const words = roomCopy[lang];
  const trix = trixModeCopy[lang];
  const shared = { disabled: busy, lang };

  // The option becomes part of the key of its text, so each entry of `LEVELS` needs a matching
  // `level…` text in each language.
  if (game === 'who') {
    return (
      <Question
        {...shared}
        label={words.levelAsk}
        name={(option) => copy[lang][`level${option}`]}
        note={words.levelNote}
        onChange={(option) => table.editForm({ level: option })}
        options={LEVELS}
        value={level}
      />
    );
  }
  // The answers are booleans: `false` stands first and means the classic rules, `true` the
  // Levantine ones.
  if (game === 'domino') {
    return (
      <Question
        {...shared}
        label={words.rulesAsk}
        name={(option) => (option ? words.rulesLevantine : words.rulesClassic)}
        note={words.rulesNote}
        onChange={(option) => table.editForm({ levantine: option })}
        options={[false, true]}
        value={levantine}
      />
    );
  }
  // The note changes with the current answer here, while the other two questions keep one note for
  // all answers.
  if (game === 'trix') {
    return (
      <Question
        {...shared}
        label={trix.mode}
        name={(option) => (option ? trix.partners : trix.singles)}
        note={trixPartners ? trix.partnersNote : trix.singlesNote}
        onChange={(option) => table.editForm({ trixPartners: option })}
        options={[false, true]}
        value={trixPartners}
      />
    );
  }
  return null;
}

/** A question about the rules, with its answers and a note about them. */
function Question<Value>({ note, ...choices }: ChoicesProps<Value> & { note: string }) {
  // Only `note` is held back from `Choices`: the label is drawn above as a paragraph and also
  // passed on with the rest.
  const { label, lang } = choices;
  return (
    <>
      <Paragraph lang={lang}>{label}</Paragraph>
      <Choices {...choices} />
      <Paragraph lang={lang}>{note}</Paragraph>
    </>
  );
}

type TextLinkProps = { children: string; disabled: boolean; onPress: () => void };

/**
 * A button that looks like plain words. Its minimum height of 44 gives a larger area to tap than
 * the line of text, which is 21 high.
 */
function TextLink({ children, disabled, onPress }: TextLinkProps) {
  // While the link is enabled, the last style is `false`, which React Native skips.
  return (
    <Press
      disabled={disabled}
      onPress={onPress}
      role="button"
      style={[ui.frameless, styles.link, disabled && { opacity: 0.55 }]}
    >
      <Text style={styles.linkText}>{children}</Text>
    </Press>
  );
}

/**
 * A basis of 45% puts two games in a row: two take 90% and leave room for the gap, a third would
 * not fit. As the cells also grow, the last of the 15 games fills its row alone.
 */
const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
  name: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 26, color: palette.cream },
  link: { minHeight: 44, maxWidth: '45%', justifyContent: 'center' },
  linkText: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: palette.mint },
  code: { ...codeStyle, fontSize: 13, lineHeight: 21, color: palette.lavender },
  grid: { flexWrap: 'wrap', gap: 10 },
  half: { flexGrow: 1, flexBasis: '45%' },
});
