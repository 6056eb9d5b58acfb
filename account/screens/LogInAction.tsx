import { accountCopy } from '@/account/account-copy';
import type { Locale } from '@/contracts/locales';
import { QuietAction } from '@/packages/ui/QuietAction';

type LogInActionProps = { lang: Locale; disabled: boolean; onPress: () => void };

/**
 * Opens `WebAccountGate` from pages that a link leads to: the user may have an account, but not be
 * signed in on this phone.
 */
export function LogInAction({ lang, ...button }: LogInActionProps) {
  const { haveAccount, login } = accountCopy[lang];
  return (
    <QuietAction {...button} icon="ui-lock" lang={lang}>
      {`${haveAccount} ${login}`}
    </QuietAction>
  );
}
