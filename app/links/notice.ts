/*
 * Holds the notice that `useLinks` shows once a host link's token is stored; the `Record` type
 * makes a forgotten language a compile error.
 */
import type { Locale } from '@/contracts/locales';

export const hostLinkSaved: Record<Locale, string> = {
  ar: 'رابط المضيف انحفظ على هالتلفون، بس التطبيق لسا ما بيقدر يفتحه.',
  en: 'The host link is saved on this device, but the app cannot open it yet.',
  nl: 'De beheerlink is op dit apparaat bewaard, maar de app kan hem nog niet openen.',
  de: 'Der Gastgeber-Link ist auf diesem Gerät gespeichert, aber die App kann ihn noch nicht öffnen.',
  fr: 'Le lien d’hôte est gardé sur cet appareil, mais l’appli ne sait pas encore l’ouvrir.',
};
