import { registerRootComponent } from 'expo';

import { holdSplash } from '@/platform/splash-screen';

import { App } from './App';
import { RootErrorBoundary } from './errors/RootErrorBoundary';

holdSplash();

registerRootComponent(function Root() {
  return (
    <RootErrorBoundary>
      <App />
    </RootErrorBoundary>
  );
});
