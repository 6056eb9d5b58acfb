/*
 * Puts the link to a table into a message, hands it to the device for sharing, and tells the table
 * about a copy or a failed copy.
 */
import { tableLink } from '@/contracts/links';
import type { Locale } from '@/contracts/locales';
import { copyText } from '@/platform/clipboard';
import { settings } from '@/platform/settings';
import { shareText } from '@/platform/share-text';
import type { OnlineTable } from '@/rooms/online-table/online-table';

/** Shares a message with the link to the table; where sharing fails, copies the link. */
export async function shareLink(
  table: OnlineTable,
  code: string,
  lang: Locale,
  message: (url: string) => string,
): Promise<void> {
  // Without a web address there is no link to build, so the call ends silently.
  if (!settings.webOrigin) return;
  const url = tableLink(settings.webOrigin, lang, code);
  try {
    if ((await shareText(message(url))) === 'copied') table.tellCopied();
  } catch {
    await copyText(url).then(
      () => table.tellCopied(),
      (error) => table.tellProblem(error),
    );
  }
}
