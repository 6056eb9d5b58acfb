import type { ComponentType } from 'react';

/** The page "/kit" for developers; the bundler leaves it out of a release. */
export const AskedKitPage: ComponentType | null =
  __DEV__ && window.location.pathname === '/kit' ? require('./KitPage').KitPage : null;
