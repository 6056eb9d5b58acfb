/*
 * Turns what happens in the gatherings hub into moves on the root state, and feeds the hub from
 * that same state. Each callback passes a function to `move`, so two events in quick succession
 * build on each other instead of on the state last drawn.
 */
import type { DeviceProfileControls } from '@/account/profile/use-device-profile';
import type { DeviceLanguage } from '@/app/language/use-device-language';
import * as moves from '@/app/root/moves';
import type { Navigate, RootState } from '@/app/root/state';
import { soloTables } from '@/app/screens';
import { ConnectedGatherings } from '@/gatherings/ConnectedGatherings';
import { namePage } from '@/platform/page';

import { HomePlay } from './HomePlay';

export type ScreensProps = {
  root: RootState;
  move: Navigate;
  language: DeviceLanguage;
  device: DeviceProfileControls;
  scrollToTop: () => void;
};

/**
 * Draws the four screens of the gatherings hub, and connects them to the moves that they may make.
 */
export function HubScreens({ root, move, language, device, scrollToTop }: ScreensProps) {
  const { lang } = language;
  const { profile } = device;
  // `autoJoin` and `openCode` are requests to be carried out once. The hub reports each as handled
  // and the state is set to null, so that a later draw does not find the request again. For card
  // tables, the boolean tells playing alone (true) from playing with friends (false). If
  // `soloTables` is off, `HomePlay` gets no `onSolo` and leaves out that button.
  return (
    <ConnectedGatherings
      autoJoin={root.autoJoin ?? undefined}
      createBackRequest={root.createBackRequest}
      hostFace={profile.avatar}
      lang={lang}
      onAutoJoinHandled={() => move((state) => ({ ...state, autoJoin: null }))}
      onBusyChange={(hubBusy) => move((state) => ({ ...state, hubBusy }))}
      onCreateStep={() => {
        // This callback makes no move, so `root.screen` stays as it is and the frame's own
        // scrolling to the top does not run. A new step would otherwise open at the old position.
        scrollToTop();
        // Passes true for the same reason: the page counts as changed although the name of the
        // screen has not.
        namePage(lang, true);
      }}
      onNavigate={(screen) => move((state) => moves.go(state, screen))}
      onGuest={(guest) => void device.followGuest(guest)}
      onOpenCodeHandled={() => move((state) => ({ ...state, openCode: null }))}
      onOpenGame={(context) => move((state) => moves.openGatheringTable(state, context))}
      onPlay={() => move((state) => moves.go(state, 'games'))}
      onScoreboard={(guests, code) => move((state) => moves.openScoreBook(state, { guests, code }))}
      onWaitingCode={(waitingCode) => move((state) => ({ ...state, waitingCode }))}
      openCode={root.openCode}
      play={(disabled) => (
        <HomePlay
          disabled={disabled}
          lang={lang}
          onFriends={(game) => move((state) => moves.openCardTable(state, game, false, 'home'))}
          onGames={() => move((state) => moves.go(state, 'games'))}
          onNotebook={() => move((state) => moves.openScoreBook(state, null, 'home'))}
          onSolo={
            soloTables
              ? (game) => move((state) => moves.openCardTable(state, game, true, 'home'))
              : undefined
          }
        />
      )}
      profileName={profile.name}
      profileOwner={profile.owner}
      screen={root.screen}
      waitingCode={root.waitingCode}
    />
  );
}
