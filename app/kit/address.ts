import type { ComponentType } from 'react';

/** A phone has no address bar to ask for it. */
export const AskedKitPage: ComponentType | null = null;
