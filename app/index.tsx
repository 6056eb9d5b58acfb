import { registerRootComponent } from 'expo';
import { z } from 'zod';

import { tableNews } from '@/gatherings/games/table-news';
import { FontScaleProvider } from '@/packages/ui/font-scale';
import { onBackgroundCheck } from '@/platform/background-check';
import { moveBetweenChoices } from '@/platform/choice-keys';
import { drawBetweenEvents } from '@/platform/draw-between-events';
import { keepFocus } from '@/platform/kept-focus';
import { reloadMissedPictures } from '@/platform/missed-pictures';
import { watchScripts } from '@/platform/page';
import { scrollFromAnywhere } from '@/platform/page-scroll';
import { answerSpaceKey } from '@/platform/space-key';
import { holdSplash } from '@/platform/splash-screen';

import { App } from './App';
import { logNamesOnly } from './errors/report';
import { RootErrorBoundary } from './errors/RootErrorBoundary';
import { AskedKitPage } from './kit/address';

drawBetweenEvents();
// Before the first schema is made. Otherwise, zod writes and compiles code for each that it uses,
// which takes a cheap phone a second when a card table opens.
z.config({ jitless: true });
if (!__DEV__) logNamesOnly();
holdSplash();
watchScripts();
reloadMissedPictures();
answerSpaceKey();
moveBetweenChoices();
keepFocus();
scrollFromAnywhere();
onBackgroundCheck(() => tableNews.check());

const Start = AskedKitPage ?? App;

registerRootComponent(function Root() {
  return (
    <FontScaleProvider>
      <RootErrorBoundary>
        <Start />
      </RootErrorBoundary>
    </FontScaleProvider>
  );
});
