/*
 * Supplies the wording, in five languages, for keeping a seat with an account, moving it to
 * another device, and the cases in which that is refused. The texts are plain strings without
 * placeholders, looked up by language and then by key. English sets the keys that the other
 * languages must have. The general words for trying again come from a shared table, except in
 * Arabic, which has its own phrase here. The copy test compares each language with English, so a
 * placeholder added to one translation alone makes it fail.
 */
import type { Locale } from '@/contracts/locales';
import { tryAgain } from '@/words/try-again';

/**
 * Some of these texts promise behaviour, so they must change together with it, in all languages:
 * `recoverBody` says that the previous device loses access, and `legacyBody` that the cards stay
 * hidden until the player chooses. `legacyClaim` and `separate` are the two answers to that
 * choice. The refusals each point to a different way out, so they can't stand in for one another:
 * `conflict` means the account already has another seat in the game, `claimed` that the seat
 * belongs to another account, `replaced` that the seat has moved to another device, and
 * `recoveryLimit` that it can't move again.
 */
const en = {
  signIn: 'Sign in to save your seat and recover it on another device.',
  retry: tryAgain.en,
  title: 'Keep your seat with your account',
  recoverBody:
    'Keep the same player, score and cards. The previous device will lose access to this seat.',
  recover: 'Continue in my seat on this device',
  legacyTitle: 'There is a seat saved on this device',
  legacyBody:
    'If this seat is yours, link it to your account to continue. Its cards stay hidden until you choose.',
  legacyClaim: 'This is my seat — link it',
  separate: 'This belongs to someone else — start my seat',
  autoFailed:
    'We couldn’t save your seat to your account just now. You can keep playing on this device.',
  sessionExpired: 'Your account session expired. Sign in again before continuing the game.',
  conflict:
    'This account has another seat in this game. Recover your saved seat instead of joining as a new player.',
  claimed: 'This seat belongs to another account. Sign in with its owner’s account to continue.',
  replaced:
    'This seat was recovered on another device. You can recover it again with your account.',
  recoveryLimit:
    'This seat reached its device recovery limit. Continue on the last device where you recovered your seat.',
};

/**
 * Taken from the English object, so a key added there fails to compile until the other four
 * languages have it too, and a misspelt key in a translation is refused. The values are plain
 * strings, so the compiler doesn't notice a text left in the wrong language. The copy test adds
 * what types can't express: keys in the English order, no space at either end, a space before ? !
 * : ; in French, and in Arabic neither the Latin comma, question mark and semicolon nor the digits
 * ٠ to ٩. Dutch, German and French address the player informally, with je, du and tu.
 */
type GameSeatWords = Record<keyof typeof en, string>;

/** Texts about seats that belong to an account, and about taking them to another device. */
export const gameSeatCopy: Record<Locale, GameSeatWords> = {
  ar: {
    signIn: 'مع حسابك، كرسيك عالطاولة بينحفظ وبيلحقك على أي جهاز.',
    retry: 'منجرّب مرة تانية؟',
    title: 'كرسيك محفوظ بحسابك',
    recoverBody: 'نفس اللاعب ونفس النقاط ونفس الورق. والجهاز القديم ما بيعود يفتح هالكرسي.',
    recover: 'بكمّل على كرسيي من هون',
    legacyTitle: 'في كرسي محفوظ على هالجهاز',
    legacyBody: 'إذا الكرسي إلك، منربطه بحسابك ومنكمّل. والورق بيضل مخبّى لحد ما يوصل جوابك.',
    legacyClaim: 'هاد كرسيي، يلا نربطه',
    separate: 'هاد لحدا تاني — بدي كرسي إلي',
    autoFailed: 'ما قدرنا نحفظ كرسيك بحسابك هلّق. اللعب مكمّل عادي من هالجهاز.',
    sessionExpired: 'صار لازم ندخل عالحساب من جديد، وبعدها منكمّل اللعبة.',
    conflict: 'إلك كرسي تاني بهاللعبة. الرجعة لكرسيك المحفوظ، مو لكرسي جديد.',
    claimed: 'هالكرسي لحساب تاني. بيكمّل بالدخول بحساب صاحبه.',
    replaced: 'هالكرسي انتقل لجهاز تاني. وفيه يرجع لهون من حسابك.',
    recoveryLimit: 'هالكرسي تنقّل بين الأجهزة قد ما مسموح. منكمّل من آخر جهاز كان عليه.',
  },
  en,
  nl: {
    signIn: 'Log in om je plek te bewaren en op een ander apparaat terug te halen.',
    retry: tryAgain.nl,
    title: 'Bewaar je plek bij je account',
    recoverBody:
      'Je houdt dezelfde speler, score en kaarten. Het vorige apparaat kan dan niet meer bij deze plek.',
    recover: 'Op dit apparaat verder op mijn plek',
    legacyTitle: 'Op dit apparaat is een plek bewaard',
    legacyBody:
      'Is deze plek van jou? Koppel hem aan je account en speel verder. De kaarten blijven verborgen tot je kiest.',
    legacyClaim: 'Dit is mijn plek — koppelen',
    separate: 'Deze is van iemand anders — geef mij een eigen plek',
    autoFailed:
      'Je plek kon net niet bij je account worden bewaard. Op dit apparaat speel je gewoon door.',
    sessionExpired: 'Je bent niet meer ingelogd. Log opnieuw in en speel dan verder.',
    conflict:
      'Dit account heeft al een andere plek in dit spel. Haal die terug in plaats van als nieuwe speler mee te doen.',
    claimed: 'Deze plek hoort bij een ander account. Log met dat account in om verder te spelen.',
    replaced:
      'Deze plek is op een ander apparaat teruggehaald. Met je account haal je hem weer hierheen.',
    recoveryLimit:
      'Deze plek kan niet nog eens van apparaat wisselen. Speel verder op het laatste apparaat waarop je hem terughaalde.',
  },
  de: {
    signIn: 'Melde dich an, dann bleibt dein Platz gespeichert und kommt auf andere Geräte mit.',
    retry: tryAgain.de,
    title: 'Behalte deinen Platz mit deinem Konto',
    recoverBody:
      'Spieler, Punkte und Karten bleiben gleich. Das vorige Gerät kommt dann nicht mehr an diesen Platz.',
    recover: 'Auf diesem Gerät an meinem Platz weiterspielen',
    legacyTitle: 'Auf diesem Gerät ist ein Platz gespeichert',
    legacyBody:
      'Ist das dein Platz? Verbinde ihn mit deinem Konto und spiel weiter. Die Karten bleiben verdeckt, bis du wählst.',
    legacyClaim: 'Das ist mein Platz — verbinden',
    separate: 'Der gehört jemand anderem — ich will einen eigenen',
    autoFailed:
      'Dein Platz ließ sich gerade nicht im Konto speichern. Auf diesem Gerät spielst du einfach weiter.',
    sessionExpired: 'Deine Anmeldung ist abgelaufen. Melde dich neu an und spiel dann weiter.',
    conflict:
      'Dieses Konto hat in diesem Spiel schon einen anderen Platz. Hol ihn zurück, statt neu einzusteigen.',
    claimed:
      'Dieser Platz gehört zu einem anderen Konto. Melde dich mit diesem Konto an, um weiterzuspielen.',
    replaced:
      'Dieser Platz wurde auf ein anderes Gerät geholt. Mit deinem Konto holst du ihn wieder hierher.',
    recoveryLimit:
      'Dieser Platz kann das Gerät nicht noch einmal wechseln. Spiel auf dem Gerät weiter, auf das du ihn zuletzt geholt hast.',
  },
  fr: {
    signIn: 'Connecte-toi pour garder ta place et la retrouver sur un autre appareil.',
    retry: tryAgain.fr,
    title: 'Garde ta place avec ton compte',
    recoverBody:
      'Tu gardes le même joueur, les mêmes points et les mêmes cartes. L’ancien appareil n’aura plus accès à cette place.',
    recover: 'Reprendre ma place sur cet appareil',
    legacyTitle: 'Une place est enregistrée sur cet appareil',
    legacyBody:
      'Si c’est la tienne, relie-la à ton compte pour continuer. Ses cartes restent cachées jusqu’à ton choix.',
    legacyClaim: 'C’est ma place — la relier',
    separate: 'Elle est à quelqu’un d’autre — je prends la mienne',
    autoFailed:
      'Impossible de garder ta place dans ton compte pour l’instant. Tu peux continuer à jouer sur cet appareil.',
    sessionExpired: 'Ta connexion a expiré. Reconnecte-toi avant de reprendre la partie.',
    conflict:
      'Ce compte a déjà une autre place dans cette partie. Reprends-la au lieu d’entrer comme nouveau joueur.',
    claimed:
      'Cette place appartient à un autre compte. Connecte-toi avec ce compte pour continuer.',
    replaced:
      'Cette place a été reprise sur un autre appareil. Tu peux la récupérer avec ton compte.',
    recoveryLimit:
      'Cette place ne peut plus changer d’appareil. Continue sur le dernier où tu l’as reprise.',
  },
};
