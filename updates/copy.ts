/*
 * Holds the texts about updating the app, and about an invitation that it could not open, as one
 * flat table for each language. VersionBadge picks the table by language and hands a text with a
 * name in braces to fill, together with the value for that name. The tables are plain data, and
 * their common shape is taken from one of them.
 */
import type { Locale } from '@/contracts/locales';

/**
 * The type of this object is what the other languages are checked against: a key that is added
 * here must also be added to ar, nl, de and fr, or the types no longer fit. Its values count as
 * plain strings, so the check covers the keys but not the wording. A placeholder that is misspelt
 * in one language therefore goes unnoticed. VersionBadge gives fill only a value for version, so
 * the texts version and versionOutdated can use no other name.
 */
const en = {
  update: 'Update" | "Update" | "Mise à jour',
  version: 'Versie {version}" | "Version {version}" | "Version {version}',
  versionOutdated:
    'Versie {version}. Er is een nieuwere, tik om bij te werken" | "Version {version}. Es gibt eine neuere, tippe zum Aktualisieren" | "Version {version}. Une plus récente est sortie, touchez pour mettre à jour',
  title:
    'Er wacht een nog leukere versie op je 🎴" | "Eine noch schönere Version wartet auf dich 🎴" | "Une version encore plus sympa vous attend 🎴',
  body: 'Versie {latest} is uit, en jij hebt {installed}." | "Version {latest} ist da, und du hast {installed}." | "La version {latest} est sortie, et vous avez la {installed}.',
  whatsNew: 'Wat is er nieuw" | "Was ist neu" | "Quoi de neuf',
  updateNow: 'Nu bijwerken" | "Jetzt aktualisieren" | "Mettre à jour',
  later: 'Later" | "Später" | "Plus tard',
  fromPlay:
    'Via Google Play geïnstalleerd? Werk hem daar bij" | "Über Google Play installiert? Dort aktualisieren" | "Installée depuis Google Play ? Mettez-la à jour là-bas',
  inviteHint:
    'We konden de uitnodiging niet in de app openen. Open hem in de browser, en werk de app bij als die verouderd is." | "Wir konnten die Einladung nicht in der App öffnen. Öffne sie im Browser und aktualisiere die App, falls sie veraltet ist." | "Impossible d’ouvrir l’invitation dans l’application. Ouvrez-la dans le navigateur, et mettez l’application à jour si elle est ancienne.',
  openInBrowser:
    'Open de uitnodiging in de browser" | "Einladung im Browser öffnen" | "Ouvrir l’invitation dans le navigateur',
  updateApp: 'App bijwerken" | "App aktualisieren" | "Mettre à jour l’application',
};

/**
 * Record demands a table for each Locale, so a lookup such as appUpdateCopy[lang] needs no
 * fallback. The notes of a build differ in this: they may lack a language, and notesFor then turns
 * to en and after that to ar. A language that is added to Locale has to get its table here too.
 */
export const appUpdateCopy: Record<Locale, typeof en> = {
  ar: {
    update: 'تحديث',
    version: 'النسخة {version}',
    versionOutdated: 'النسخة {version}. في نسخة أجدد، اضغط لتحدّث',
    title: 'في نسخة أحلى ناطرتك 🎴',
    body: 'نزلت النسخة {latest}، والي عندك {installed}.',
    whatsNew: 'شو الجديد',
    updateNow: 'حدّث هلّق',
    later: 'بعدين',
    fromPlay: 'نزّلتها من Google Play؟ حدّثها من هناك',
    inviteHint: 'ما قدرنا نفتح الدعوة بالتطبيق. افتحها بالمتصفح، وإذا نسختك قديمة حدّثها.',
    openInBrowser: 'افتح الدعوة بالمتصفح',
    updateApp: 'حدّث التطبيق',
  },
  en,
  nl: {
    update: 'Update',
    version: 'Versie {version}',
    versionOutdated: 'Versie {version}. Er is een nieuwere, tik om bij te werken',
    title: 'Er wacht een nog leukere versie op je 🎴',
    body: 'Versie {latest} is uit, en jij hebt {installed}.',
    whatsNew: 'Wat is er nieuw',
    updateNow: 'Nu bijwerken',
    later: 'Later',
    fromPlay: 'Via Google Play geïnstalleerd? Werk hem daar bij',
    inviteHint:
      'We konden de uitnodiging niet in de app openen. Open hem in de browser, en werk de app bij als die verouderd is.',
    openInBrowser: 'Open de uitnodiging in de browser',
    updateApp: 'App bijwerken',
  },
  de: {
    update: 'Update',
    version: 'Version {version}',
    versionOutdated: 'Version {version}. Es gibt eine neuere, tippe zum Aktualisieren',
    title: 'Eine noch schönere Version wartet auf dich 🎴',
    body: 'Version {latest} ist da, und du hast {installed}.',
    whatsNew: 'Was ist neu',
    updateNow: 'Jetzt aktualisieren',
    later: 'Später',
    fromPlay: 'Über Google Play installiert? Dort aktualisieren',
    inviteHint:
      'Wir konnten die Einladung nicht in der App öffnen. Öffne sie im Browser und aktualisiere die App, falls sie veraltet ist.',
    openInBrowser: 'Einladung im Browser öffnen',
    updateApp: 'App aktualisieren',
  },
  fr: {
    update: 'Mise à jour',
    version: 'Version {version}',
    versionOutdated: 'Version {version}. Une plus récente est sortie, touchez pour mettre à jour',
    title: 'Une version encore plus sympa vous attend 🎴',
    body: 'La version {latest} est sortie, et vous avez la {installed}.',
    whatsNew: 'Quoi de neuf',
    updateNow: 'Mettre à jour',
    later: 'Plus tard',
    fromPlay: 'Installée depuis Google Play ? Mettez-la à jour là-bas',
    inviteHint:
      'Impossible d’ouvrir l’invitation dans l’application. Ouvrez-la dans le navigateur, et mettez l’application à jour si elle est ancienne.',
    openInBrowser: 'Ouvrir l’invitation dans le navigateur',
    updateApp: 'Mettre à jour l’application',
  },
};
