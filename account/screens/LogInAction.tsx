import type { Locale } from '@/contracts/locales';
import { QuietAction } from '@/packages/ui/QuietAction';

import { accountCopy } from './copy';

type LogInActionProps = { lang: Locale; disabled: boolean; onPress: () => void };

/** Leads to `WebAccountGate` from pages that a link opens, maybe on another phone of the same user. */
export function LogInAction({ lang, ...button }: LogInActionProps) {
  const { haveAccount, login } = accountCopy[lang];
  return (
    <QuietAction {...button} icon="ui-lock" lang={lang}>
      {`${haveAccount} ${login}`}
    </QuietAction>
  );
}
