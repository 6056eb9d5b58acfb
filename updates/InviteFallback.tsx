import type { Locale } from '@/contracts/locales';
import { Action, Panel, Paragraph } from '@/packages/ui/kit';

import { useAppUpdate } from './AppUpdateProvider';
import { appUpdateCopy } from './copy';
import { openUpdateLink } from './open-update-link';
import { invitationBrowserUrl } from './update-links';

/**
 * Shown when the app could not open an invitation. Offers to open it in the browser and, if the app
 * may be outdated, to update it.
 */
export function InviteFallback({ lang, code }: { lang: Locale; code: string }) {
  const state = useAppUpdate();
  const url = invitationBrowserUrl(code, lang);
  if (!url) return null;
  const words = appUpdateCopy[lang];
  return (
    <Panel>
      <Paragraph lang={lang}>{words.inviteHint}</Paragraph>
      <Action icon="ui-link" lang={lang} onPress={() => void openUpdateLink({ url })}>
        {words.openInBrowser}
      </Action>
      {state && (state.outdated || state.unsure) && (
        <Action icon="ui-sparkle" lang={lang} onPress={state.update} secondary>
          {words.updateApp}
        </Action>
      )}
    </Panel>
  );
}
