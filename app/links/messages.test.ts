/*
 * Fills the app's own invitation and reminder texts in each language, changes them as forwarding
 * might, and checks that the code can still be read. Codes of gatherings go through two
 * independent readers, `inviteCode` and `invitationCodeOf`, and codes of tables through
 * `readTableCode`. A new text or language passes only if its link survives each variant of
 * `travelled`.
 */
import { inviteCode } from '@/account/gatherings/invitation-code';
import { gatheringLink, tableLink } from '@/contracts/links';
import { LOCALES } from '@/contracts/locales';
import { WEB_HOSTS } from '@/contracts/web-hosts';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { inviteMessage } from '@/gatherings/rules/invitation';
import { readTableCode } from '@/rooms/join/table-code';
import { invitationCodeOf } from '@/updates/update-links';
import { lobbyCopy } from '@/words/lobby';

const ORIGIN = `https://${WEB_HOSTS[0]}`;
const CODE = 'ABCD2345';
/**
 * As long as the false codes in `travelled`, twelve characters, so a reader cannot pick the right
 * one by length.
 */
const TABLE = 'A1B2C3D4E5F6';

/** Returns a message as it may arrive: with a longer link, quoted, or among other links. */
const travelled = (message: string) => [
  message,
  `${message}?fbclid=IwY2x#x`,
  `_${message}_`,
  `«${message}»؟`,
  `[24.12.26, 19:30] رنا: ${message}\n\n– ${message.replace(CODE, 'ZZZZ9999').replace(TABLE, 'F'.repeat(12))}`,
  `https://maps.test/s/ELSEWHER https://maps.test/en/game/${'E'.repeat(12)}\n*${message}*`,
];

test.each(LOCALES)(
  'the codes in the app’s own messages can be read, even after forwarding: %s',
  (lang) => {
    // The slash, digits, quotes and invisible direction marks are there to mislead a reader that
    // searches the whole text.
    const gathering = {
      name: 'سهرة 7/8: «Trix»',
      when: '\u2067الخميس 19:30\u2069',
      url: gatheringLink(ORIGIN, CODE),
    };
    for (const text of [hostPageCopy[lang].message, nuvraPageCopy[lang].reminder]) {
      for (const message of travelled(inviteMessage(text, gathering))) {
        expect([inviteCode(message, ORIGIN), invitationCodeOf(message)]).toEqual([CODE, CODE]);
      }
    }

    // Renamed because `inviteMessage` is a text here, but the import of that name is a function.
    const { inviteMessage: toAll, inviteMessageTo: toOne } = lobbyCopy[lang];
    for (const text of [toAll, toOne]) {
      const message = text
        .replace('{name}', 'Omar/عمر')
        .replace('{game}', 'XO')
        .replace('{url}', tableLink(ORIGIN, lang, TABLE));
      // An invitation to the gathering may stand before that to its table.
      for (const whole of [...travelled(message), `${gathering.url}\n${message}`]) {
        expect(readTableCode(whole, ORIGIN)).toEqual({ ok: true, code: TABLE });
      }
    }
  },
);
