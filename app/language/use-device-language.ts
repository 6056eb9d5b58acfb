import { useEffect, useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { phoneLanguages } from '@/platform/device-languages';
import { useObservable } from '@/platform/observable';
import { privateStore } from '@/platform/private-store';

import { languageCopy } from './copy';
import { LanguageKeeper } from './language-keeper';

export type DeviceLanguage = {
  lang: Locale;
  /** Whether reading the stored language has ended, successfully or not. */
  ready: boolean;
  busy: boolean;
  setLanguage(language: string): Promise<boolean>;
  /**
   * Says, in the current language, that the language could not be read or saved; otherwise empty.
   */
  error: string;
};

export function useDeviceLanguage(): DeviceLanguage {
  const [keeper] = useState(
    () => new LanguageKeeper(() => privateStore('device-language'), phoneLanguages),
  );
  useEffect(() => void keeper.load(), [keeper]);

  const { failed, ...state } = useObservable(keeper);
  return {
    ...state,
    setLanguage: (language) => keeper.setLanguage(language),
    error: failed ? languageCopy[state.lang].error : '',
  };
}
