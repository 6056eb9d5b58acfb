/*
 * Maps the screen named in the root's state to its component. Data flows down from `root`,
 * `language` and `device`; control flows back through `move`, which takes a function from the old
 * state to the new one, mostly from `moves`. The screens therefore hold no navigation state of
 * their own here: they call a handler, the root's state changes, and the switch picks again. Rooms
 * need more preparation, so `Room` and `roomGathering` derive their props from the table context.
 */
import type { ReactElement } from 'react';

import { pickOptions } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';
import { StoreScreen } from '@/gallery/StoreScreen';
import { ChainGame } from '@/games/chain/ChainGame';
import { ChallengeScreen } from '@/games/challenge/ChallengeScreen';
import { DailyProverb } from '@/games/daily/DailyProverb';
import { DominoGame } from '@/games/domino/DominoGame';
import { HistoryScreen } from '@/games/history/HistoryScreen';
import { Library } from '@/games/library/Library';
import { LudoGame } from '@/games/ludo/LudoGame';
import { MemoryGame } from '@/games/memory/MemoryGame';
import { PartyGame } from '@/games/party/PartyGame';
import { SheddingGame } from '@/games/shedding/SheddingGame';
import { SpeedGame } from '@/games/speed/SpeedGame';
import { SuggestionScreen } from '@/games/suggest/SuggestionScreen';
import { TawlaGame } from '@/games/tawla/TawlaGame';
import { TimedGame } from '@/games/timed/TimedGame';
import { WriteGame } from '@/games/write/WriteGame';
import { XoGame } from '@/games/xo/XoGame';
import type { GatheringTableContext } from '@/gatherings/context';
import { settings } from '@/platform/settings';
import { MeScreen } from '@/progression/me/MeScreen';
import { JoinTable } from '@/rooms/join/JoinTable';
import { RoomScreen } from '@/rooms/RoomScreen';
import type { RoomGathering } from '@/rooms/seat/room-session';
import { ScoreBoard } from '@/scorebook/ScoreBoard';

import type { ScreensProps } from './home/HubScreens';
import { LanguageScreen } from './language/LanguageScreen';
import * as moves from './root/moves';
import { type ScreenName, soloTables } from './screens';
import { SettingsPage } from './settings/SettingsPage';
import { VoteGame } from './vote/VoteGame';

/** Draws the screen that the root's state names, and connects it to the moves that it may make. */
export function LazyScreens(props: ScreensProps): ReactElement | null {
  const { root, move, language, device, scrollToTop } = props;
  const { lang } = language;
  const { profile } = device;
  // Returns a handler instead of moving at once, so `to('games')` can be passed as a prop during
  // rendering. The move is applied to the state current at the time of the press, not to the one
  // drawn.
  const to = (screen: ScreenName) => () => move((state) => moves.go(state, screen));
  const online = (game: RoomGame) => () => move((state) => moves.playOnline(state, game));
  // Shared by the games that report their steps; each step scrolls the page back to the top. Games
  // that take no `onStep` get `lang` and `onExit` separately.
  const game = { lang, onExit: to('games'), onStep: scrollToTop };
  const signIn = () => move(moves.askForAccount);

  // There is no default case. With strict null checks, TypeScript then reports a screen name that
  // is missing here, because the function could end without a value.
  switch (root.screen) {
    case 'home':
    case 'gatherings':
    case 'create':
    case 'invite':
      // `HubScreens` draws these. Its code is loaded with the app itself.
      return null;
    case 'room':
      return <Room {...props} />;
    case 'games':
      return (
        <Library
          lang={lang}
          onOpen={(open) => move((state) => moves.openFromGrid(state, open))}
          onRemote={to('join')}
          onSituation={(situation) => move((state) => ({ ...state, situation }))}
          situation={root.situation}
          soloTables={soloTables}
        />
      );
    case 'join':
      return (
        <JoinTable
          endpoint={settings.webOrigin}
          lang={lang}
          onBack={to('games')}
          onJoin={(code) => move((state) => moves.joinByCode(state, code))}
        />
      );
    case 'language':
      return <LanguageScreen language={language} onExit={to('profile')} />;
    case 'suggest':
      return <SuggestionScreen lang={lang} onExit={to('games')} />;
    case 'scoreboard':
      // Without a name the score book gets null instead of a nameless player, even if a face has
      // been chosen.
      return (
        <ScoreBoard
          backRequest={root.scoreBackRequest}
          context={root.scoreContext}
          lang={lang}
          me={profile.name ? { name: profile.name, face: profile.avatar } : null}
          onExit={() => move(moves.leaveScoreBook)}
          onScrollTop={scrollToTop}
        />
      );
    case 'store':
      // Opening a pack puts it into the state before the vote is set up, while plain play leaves
      // the earlier `votePack` as it was. Playing at a table sets `situation` to "phones" first,
      // which `Library` then receives.
      return (
        <StoreScreen
          lang={lang}
          me={profile}
          onOpenPack={(votePack) => move((state) => moves.setupVote({ ...state, votePack }, 'who'))}
          onPlay={() => move((state) => moves.setupVote(state, 'who'))}
          onPlayTable={() => move((state) => moves.go({ ...state, situation: 'phones' }, 'games'))}
        />
      );
    case 'history':
      return <HistoryScreen lang={lang} onBack={to('profile')} onPlay={to('room')} />;
    case 'profile':
      return (
        <MeScreen
          lang={lang}
          me={profile}
          onScrollTop={scrollToTop}
          onSignIn={signIn}
          settings={
            <SettingsPage
              device={device}
              language={language}
              onGatherings={to('gatherings')}
              onHistory={to('history')}
              onLanguageSettings={to('language')}
              onSignIn={signIn}
            />
          }
        />
      );
    case 'setup':
    // Both screens return the same component in the same place, so React keeps the state of
    // `VoteGame` when the setup turns into a round.
    case 'round':
      return <VoteGame language={language} move={move} root={root} />;
    case 'ludo':
      // The language as key makes React mount the game afresh when the language changes, so
      // nothing prepared in the old language stays on the table. A game in progress loses its
      // component state. The other games below use their keys in the same way.
      return <LudoGame key={lang} {...game} onRemote={online('ludo')} />;
    case 'domino':
      return <DominoGame key={lang} {...game} onRemote={online('domino')} />;
    case 'tawla':
      // `situation` decides who sits opposite at first: "solo" gives the computer, and any other
      // value a person. Unlike most games here, this one gets no `onRemote`.
      return (
        <TawlaGame
          key={lang}
          {...game}
          initialOpponent={root.situation === 'solo' ? 'computer' : 'person'}
        />
      );
    case 'speed':
      return (
        <SpeedGame
          key={lang}
          {...game}
          onRemote={online('speed')}
          playerFace={profile.avatar}
          playerName={profile.name}
        />
      );
    case 'xo':
      return <XoGame key={lang} lang={lang} onExit={to('games')} onRemote={online('xo')} />;
    case 'timed':
      // The mode is part of the key, because several timed games share this component. Without it,
      // switching modes would carry the state of one game into the next.
      return (
        <TimedGame
          key={`${root.timedMode}:${lang}`}
          {...game}
          mode={root.timedMode}
          onRemote={online(root.timedMode)}
        />
      );
    case 'chain':
      return <ChainGame key={lang} {...game} onRemote={online('chain')} />;
    case 'write':
      return <WriteGame key={lang} {...game} onRemote={online('write')} />;
    case 'daily':
      return <DailyProverb key={lang} lang={lang} onExit={to('games')} />;
    case 'challenge':
      // The state holds null where no code was given, but the prop expects undefined.
      return (
        <ChallengeScreen
          initialCode={root.challengeCode ?? undefined}
          lang={lang}
          onExit={to('games')}
          profile={profile}
          taps={root.taps}
        />
      );
    case 'party':
      // The key covers mode, duel and language, so a change in one of them starts a new game.
      // Playing remotely means two things: a duel opens the challenge screen with no code, and any
      // other party game opens an online table for its mode.
      return (
        <PartyGame
          key={`${root.partyMode}:${root.partyDuel}:${lang}`}
          {...game}
          duel={root.partyDuel}
          mode={root.partyMode}
          onRemote={
            root.partyDuel
              ? () => move((state) => moves.openChallenge(state, null))
              : online(root.partyMode)
          }
        />
      );
    case 'memory':
      // A duel and an ordinary game do not share state, so `memoryDuel` belongs to the key.
      return (
        <MemoryGame
          key={`${root.memoryDuel}:${lang}`}
          duel={root.memoryDuel}
          lang={lang}
          onExit={to('games')}
          onRemote={online('memory')}
        />
      );
    case 'shedding':
      return <SheddingGame key={lang} {...game} backRequest={root.sheddingBackRequest} />;
  }
}

/**
 * Turns the root's state into one way of entering a room: creating, joining, sitting down or
 * playing alone. A table context takes precedence over a bare room code, and playing alone
 * requires that there is neither.
 */
function Room({ root, move, language, device }: ScreensProps) {
  const { tableContext: context, roomCodeToOpen, soloTable } = root;
  const { profile } = device;
  // A table game wins over a vote game if the state names both.
  const game = root.tableGame ?? root.voteGame;
  // The code from the context comes first, then the one to open. Undefined means that there is no
  // room yet.
  const code = context?.roomCode ?? roomCodeToOpen ?? undefined;
  const alone = soloTable ? 'solo' : '';
  // The key identifies the room, so a change of code, game, gathering or solo play mounts a new
  // `RoomScreen` instead of reusing the old one's state. A solo ludo table without code or context
  // has the key "new:ludo::solo". `createNow` needs a context without a room code and `joinNow`
  // needs a code without a context, so the two cannot both hold.
  return (
    <RoomScreen
      key={[code ?? 'new', game, context?.nuvraCode ?? '', alone].join(':')}
      createNow={context?.createNow === true && !context.roomCode}
      gathering={context ? roomGathering(context) : undefined}
      initialCode={code}
      initialGame={game}
      joinNow={root.joinNow && roomCodeToOpen !== null && !context}
      lang={language.lang}
      onExit={() => move(moves.leaveRoom)}
      onIdentity={(identity) => device.adoptIdentity(identity, identity.changedHere)}
      onSignIn={() => move(moves.askForAccount)}
      profile={profile}
      sitNow={context?.sit === true && context.roomCode !== undefined}
      solo={soloTable && !context && roomCodeToOpen === null}
    />
  );
}

/**
 * Passes on the part of the table context that a room needs, and leaves out `createNow`, `sit` and
 * the room code, which `Room` handles itself.
 */
function roomGathering(context: GatheringTableContext): RoomGathering {
  const { nuvraCode, hostToken, guests, myGuestId, nuvraName, computer } = context;
  // `computer` is added only if it is defined, so the key is absent otherwise. The options come
  // last and would replace fields of the same name.
  return {
    nuvraCode,
    hostToken,
    guests,
    myGuestId,
    nuvraName,
    ...(computer !== undefined && { computer }),
    ...pickOptions(context),
  };
}
