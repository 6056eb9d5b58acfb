/*
 * Holds the messages and button labels for linking a reply on this device to an account, one full
 * set per language. The strings cover the course of that process: signing in, finding a reply on
 * the device, linking it or starting another, and the result. They also make promises: a conflict
 * merges and deletes nothing, and linking leaves the reply and the things to bring unchanged. If
 * that behaviour changes, the wording has to change in all five languages. The strings have no
 * placeholders, so they can be shown as they are.
 */
import type { Locale } from '@/contracts/locales';

/**
 * The type of this object is the pattern for the other languages, so a new key must be translated
 * everywhere before the code compiles. Some strings depend on each other: `claimRequired` explains
 * the choice that `link` and `separate` offer, so the three should keep describing the same two
 * options. `linking` is for while the link is being saved and `linked` for afterwards. `loadError`
 * asks for a refresh first, as a reply that failed to load may still exist and a second one could
 * then be created beside it.
 */
const en = {
  sessionExpired: 'Your session expired. Sign in again to continue with the same response.',
  conflict:
    'This account already has another response to this gathering. Open your saved response; nothing was merged or deleted.',
  claimRequired:
    'There is a response on this device. Link it if it is yours, or start a separate response if it belongs to someone else.',
  loadError: 'We could not load your response. Refresh before creating another one.',
  title: 'Keep your response with your account',
  authenticated:
    'You are signed in. If you already responded on this device, link that response from the invitation.',
  body: 'If this is your response, link it to your account to recover it on another device. Your response and bring commitments stay unchanged.',
  link: 'Link this response to my account',
  linking: 'Saving the link…',
  linked: 'Your response is saved to your account',
  separate: 'This belongs to someone else — start my response',
  accountSaved: 'Your response follows your account when you sign in on another device.',
  signIn: 'Sign in to recover your response',
};

/** Texts for taking a guest's reply over into their account. */
export const guestRecoveryCopy: Record<Locale, typeof en> = {
  ar: {
    sessionExpired: 'صار لازم ندخل عالحساب من جديد، وبعدها منكمّل بنفس الجواب.',
    conflict: 'لحسابك جواب تاني على هالنوفرة. هداك محفوظ بمحلّه، وما خلطنا ولا حذفنا شي.',
    claimRequired: 'في جواب على هالتلفون. إذا هو إلك منربطه بحسابك، وإذا لغيرك منبلّش جواب جديد.',
    loadError: 'ما قدرنا نجيب جوابك. منحدّث الصفحة أول، قبل أي جواب جديد.',
    title: 'جوابك مع حسابك',
    authenticated: 'حسابك مفتوح. وإذا وصل جوابك من قبل من هالتلفون، منربطه فيه من الدعوة.',
    body: 'إذا هالجواب إلك، منربطه بحسابك وبيلحقك على أي جهاز. الجواب والأغراض اللي عليك بيضلوا متل ما هنّي.',
    link: 'ربط هالجواب بحسابي',
    linking: 'عم ينربط…',
    linked: 'انحفظ جوابك بحسابك',
    separate: 'هالجواب لغيري — بدي جواب جديد',
    accountSaved: 'جوابك بيلحق حسابك على أي جهاز تاني.',
    signIn: 'دخول عالحساب',
  },
  en,
  nl: {
    sessionExpired: 'Je bent niet meer ingelogd. Log weer in, je antwoord staat er nog.',
    conflict:
      'Dit account heeft al een ander antwoord op deze avond. Open je bewaarde antwoord; er is niets samengevoegd of verwijderd.',
    claimRequired:
      'Op dit apparaat staat al een antwoord. Koppel het als het van jou is, of begin een eigen antwoord als het van iemand anders is.',
    loadError: 'Je antwoord kon niet worden geladen. Ververs voor je een nieuw antwoord maakt.',
    title: 'Bewaar je antwoord bij je account',
    authenticated:
      'Je bent ingelogd. Heb je op dit apparaat al geantwoord? Koppel dat antwoord vanuit de uitnodiging.',
    body: 'Is dit jouw antwoord? Koppel het aan je account, dan vind je het ook op een ander apparaat terug. Je antwoord en wat je meebrengt blijven zoals ze zijn.',
    link: 'Koppel dit antwoord aan mijn account',
    linking: 'Koppeling opslaan…',
    linked: 'Je antwoord staat in je account',
    separate: 'Dit is van iemand anders — begin mijn antwoord',
    accountSaved: 'Je antwoord gaat mee als je op een ander apparaat inlogt.',
    signIn: 'Log in om je antwoord terug te vinden',
  },
  de: {
    sessionExpired:
      'Deine Anmeldung ist abgelaufen. Melde dich wieder an, deine Antwort ist noch da.',
    conflict:
      'Dieses Konto hat schon eine andere Antwort zu diesem Treffen. Öffne deine gespeicherte Antwort; es wurde nichts zusammengelegt oder gelöscht.',
    claimRequired:
      'Auf diesem Gerät gibt es schon eine Antwort. Verknüpfe sie, wenn es deine ist, oder beginn eine eigene, wenn sie jemand anderem gehört.',
    loadError:
      'Deine Antwort konnte nicht geladen werden. Lade die Seite neu, bevor du noch einmal antwortest.',
    title: 'Sichere deine Antwort in deinem Konto',
    authenticated:
      'Du bist angemeldet. Wenn du auf diesem Gerät schon geantwortet hast, verknüpfe die Antwort in der Einladung.',
    body: 'Wenn das deine Antwort ist, verknüpfe sie mit deinem Konto, dann findest du sie auch auf einem anderen Gerät. Deine Antwort und was du mitbringst bleiben unverändert.',
    link: 'Diese Antwort mit meinem Konto verknüpfen',
    linking: 'Wird verknüpft …',
    linked: 'Deine Antwort ist in deinem Konto gespeichert',
    separate: 'Die gehört jemand anderem — meine Antwort beginnen',
    accountSaved: 'Deine Antwort kommt mit, wenn du dich auf einem anderen Gerät anmeldest.',
    signIn: 'Anmelden und wiederfinden',
  },
  fr: {
    sessionExpired: 'Ta connexion a expiré. Reconnecte-toi, ta réponse est toujours là.',
    conflict:
      'Ce compte a déjà une autre réponse pour cette soirée. Ouvre ta réponse enregistrée ; rien n’a été fusionné ni supprimé.',
    claimRequired:
      'Il y a déjà une réponse sur cet appareil. Associe-la si c’est la tienne, ou commence la tienne si elle est à quelqu’un d’autre.',
    loadError: 'Impossible de charger ta réponse. Actualise avant d’en créer une autre.',
    title: 'Garde ta réponse avec ton compte',
    authenticated:
      'Te voilà dans ton compte. Si tu as déjà répondu sur cet appareil, associe cette réponse depuis l’invitation.',
    body: 'Si c’est ta réponse, associe-la à ton compte pour la retrouver sur un autre appareil. Ta réponse et ce que tu apportes ne changent pas.',
    link: 'Associer cette réponse à mon compte',
    linking: 'Association en cours…',
    linked: 'Ta réponse est enregistrée dans ton compte',
    separate: 'Elle est à quelqu’un d’autre — commencer ma réponse',
    accountSaved: 'Ta réponse te suit quand tu te connectes sur un autre appareil.',
    signIn: 'Se connecter pour retrouver ma réponse',
  },
};
