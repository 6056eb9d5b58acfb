import type { ComponentType } from 'react';

/** Always null, because a phone has no address bar in which a developer could ask for the page. */
export const AskedKitPage: ComponentType | null = null;
