import { registerRootComponent } from 'expo';

import { holdSplash } from '@/platform/splash-screen';

import { App } from './App';
import { RootErrorBoundary } from './errors/RootErrorBoundary';
import { AskedKitPage } from './kit/address';

holdSplash();

const Start = AskedKitPage ?? App;

registerRootComponent(function Root() {
  return (
    <RootErrorBoundary>
      <Start />
    </RootErrorBoundary>
  );
});
