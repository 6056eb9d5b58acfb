/*
 * Provides the words of the suggestion form in five languages: labels, buttons, notices, errors
 * and the receipt. The screen takes one set with `suggestionCopy[lang]` and reads it by key. For
 * errors the key comes from `errorTexts` in SuggestionScreen.tsx, so renaming `invalid`,
 * `storage`, `rate`, `conflict` or `network` also affects that table. The English set fixes the
 * keys, and the other languages are checked against its type. Several texts make promises about
 * saving and repeating that hold only because of the order in which `SuggestionClient` works.
 */
import type { Locale } from '@/contracts/locales';
import { tryAgain } from '@/words/try-again';

/**
 * Some of these texts describe behaviour and must change with it. `rate` and `pending` say that
 * the suggestion is kept, which is true because the client stores the request with its id before
 * posting it. `storage` says that the page stays open, which relies on `leave` exiting only after
 * a successful save. In `invalid`, the upper limits 60 and 600 repeat the `maxLength` values of
 * the form. `reference` has no colon of its own, since the receipt adds one to suit the language.
 */
const en = {
  title: 'Suggest a game',
  intro: 'The next games start at your table',
  name: 'Game name',
  rules: 'How do you play?',
  audience: 'Who is it for?',
  /** In the order of `SUGGESTION_AUDIENCES`. */
  groups: ['Family', 'Friends', 'Kids', 'Two players'] as string[],
  credit: 'Your credited name · optional',
  privacy:
    'Leave your name blank to stay anonymous. Do not include addresses, phone numbers or private details.',
  review:
    'Suggestions go to a private review queue. Public voting and publication are not available yet; there is no promised delivery date.',
  save: 'Save draft',
  saved: 'Draft saved on this device',
  send: 'Send suggestion',
  sending: 'Sending…',
  back: 'Back to games',
  invalid: 'Use a 2–60 character name and explain the rules in 20–600 characters.',
  storage: 'Could not read or save your draft. This page stays open; please retry.',
  network: 'We could not confirm delivery. Retry the same suggestion.',
  rate: 'Sending limit reached. Retry in one hour; your suggestion is saved.',
  pending:
    'Delivery is unconfirmed. We kept the same suggestion so retrying will not duplicate it.',
  success: 'Suggestion received!',
  successNote: 'Thank you! It is in the private review queue and has not been published.',
  receiptWarning:
    'The server received it, but the confirmation could not be saved on this device. Retrying later will not duplicate it.',
  another: 'New suggestion',
  retry: tryAgain.en,
  loading: 'Restoring your draft…',
  conflict:
    'This request identifier does not match the saved suggestion. No server suggestion was changed.',
  reference: 'Suggestion ID',
};

/**
 * The type demands an entry for each `Locale` and all keys in it, but it cannot check what a text
 * says. The limits 2–60 and 20–600 are written out in each language and have to be changed in all
 * of them. `groups` is a plain string array, so a missing or misplaced label would still compile.
 * The form reads it by position: index 2 is 'Kids', 'ولاد', 'Kinderen', 'Kinder' and 'Enfants'.
 * `retry` comes from the shared `tryAgain` words except in Arabic, which has its own text here, so
 * a change to the shared words does not reach it.
 */
export const suggestionCopy: Record<Locale, typeof en> = {
  ar: {
    title: 'اقترح لعبة',
    intro: 'الألعاب الجاية من الطاولات نفسها',
    name: 'اسم اللعبة',
    rules: 'كيف بتنلعب؟',
    audience: 'لمين اللعبة؟',
    groups: ['عيلة', 'أصحاب', 'ولاد', 'لشخصين'],
    credit: 'اسمك على الاقتراح · اختياري',
    privacy: 'خلي الاسم فاضي إذا بتفضّل تبقى مجهول. لا تضيف عنوان أو رقم تلفون أو معلومات خاصة.',
    review:
      'الاقتراح بيوصل للمراجعة بشكل خاص. النشر والتصويت العام لسه مو متاحين، وما في وعد بموعد تنفيذ.',
    save: 'احفظ المسودة',
    saved: 'المسودة محفوظة على هالجهاز',
    send: 'ابعت الاقتراح',
    sending: 'عم نبعت…',
    back: 'رجوع للألعاب',
    invalid: 'اكتب اسمًا من 2 إلى 60 حرفًا، واشرح اللعبة بـ20 إلى 600 حرف.',
    storage: 'تعذّر الحفظ أو قراءة المسودة. بقيت الصفحة مفتوحة؛ جرّب مرة تانية.',
    network: 'ما قدرنا نتأكد من وصول الاقتراح. أعد المحاولة بنفس الاقتراح.',
    rate: 'وصلت لحد الإرسال. جرّب بعد ساعة؛ اقتراحك محفوظ.',
    pending: 'في إرسال ما تأكدنا منه. احتفظنا بنفس الاقتراح لإعادة المحاولة بدون تكرار.',
    success: 'وصل اقتراحك!',
    successNote: 'شكرًا على الفكرة. وصلت لقائمة المراجعة الخاصة، ولم تُنشر للناس.',
    receiptWarning:
      'وصل للخادم، بس ما قدرنا نحفظ التأكيد على الجهاز. إعادة المحاولة لاحقًا ما بتكرر الاقتراح.',
    another: 'اقتراح جديد',
    retry: 'جرّب مرة تانية',
    loading: 'عم نرجّع مسودتك…',
    conflict: 'معرّف الإرسال لا يطابق الاقتراح المحفوظ. لم نغيّر أي اقتراح على الخادم.',
    reference: 'رقم الاقتراح',
  },
  en,
  nl: {
    title: 'Stel een spel voor',
    intro: 'De volgende spellen beginnen aan jouw tafel',
    name: 'Naam van het spel',
    rules: 'Hoe speel je het?',
    audience: 'Voor wie?',
    groups: ['Familie', 'Vrienden', 'Kinderen', 'Twee spelers'],
    credit: 'Jouw naam · optioneel',
    privacy:
      'Laat je naam leeg om anoniem te blijven. Voeg geen adres, telefoonnummer of privégegevens toe.',
    review:
      'Voorstellen gaan naar een privéwachtrij voor beoordeling. Openbaar stemmen en publiceren zijn nog niet beschikbaar. Er is geen beloofde uitvoerdatum.',
    save: 'Concept opslaan',
    saved: 'Concept opgeslagen op dit apparaat',
    send: 'Voorstel versturen',
    sending: 'Versturen…',
    back: 'Terug naar spellen',
    invalid: 'Gebruik 2–60 tekens voor de naam en 20–600 tekens voor de spelregels.',
    storage: 'Lezen of opslaan mislukt. Deze pagina blijft open; probeer opnieuw.',
    network: 'Ontvangst is niet bevestigd. Probeer hetzelfde voorstel opnieuw.',
    rate: 'Verzendlimiet bereikt. Probeer over een uur opnieuw; je voorstel is opgeslagen.',
    pending:
      'Ontvangst is niet bevestigd. Hetzelfde voorstel blijft bewaard zodat opnieuw proberen geen duplicaat maakt.',
    success: 'Voorstel ontvangen!',
    successNote: 'Bedankt! Het staat in de privéwachtrij en is niet gepubliceerd.',
    receiptWarning:
      'De server heeft het ontvangen, maar de bevestiging kon niet lokaal worden opgeslagen. Opnieuw proberen maakt geen duplicaat.',
    another: 'Nieuw voorstel',
    retry: tryAgain.nl,
    loading: 'Concept herstellen…',
    conflict:
      'Deze aanvraagcode hoort niet bij het opgeslagen voorstel. Er is niets op de server gewijzigd.',
    reference: 'Voorstelcode',
  },
  de: {
    title: 'Spiel vorschlagen',
    intro: 'Die nächsten Spiele beginnen an deinem Tisch',
    name: 'Name des Spiels',
    rules: 'Wie wird gespielt?',
    audience: 'Für wen?',
    groups: ['Familie', 'Freunde', 'Kinder', 'Zwei Personen'],
    credit: 'Dein Name · optional',
    privacy:
      'Lass den Namen leer, um anonym zu bleiben. Keine Adresse, Telefonnummer oder privaten Angaben eintragen.',
    review:
      'Vorschläge werden privat geprüft. Öffentliche Abstimmung und Veröffentlichung sind noch nicht verfügbar. Es gibt keinen zugesagten Umsetzungstermin.',
    save: 'Entwurf speichern',
    saved: 'Entwurf auf diesem Gerät gespeichert',
    send: 'Vorschlag senden',
    sending: 'Wird gesendet…',
    back: 'Zurück zu Spielen',
    invalid: 'Name: 2–60 Zeichen. Spielregeln: 20–600 Zeichen.',
    storage:
      'Entwurf konnte nicht gelesen oder gespeichert werden. Die Seite bleibt offen. Versuche es erneut.',
    network: 'Der Empfang konnte nicht bestätigt werden. Sende denselben Vorschlag erneut.',
    rate: 'Sendelimit erreicht. In einer Stunde erneut versuchen; der Vorschlag ist gespeichert.',
    pending:
      'Empfang unbestätigt. Derselbe Vorschlag bleibt für einen Versuch ohne Duplikat gespeichert.',
    success: 'Vorschlag erhalten!',
    successNote: 'Danke! Er wird privat geprüft und wurde nicht veröffentlicht.',
    receiptWarning:
      'Der Server hat ihn erhalten, aber die Bestätigung konnte nicht lokal gespeichert werden. Ein erneuter Versuch erzeugt kein Duplikat.',
    another: 'Neuer Vorschlag',
    retry: tryAgain.de,
    loading: 'Entwurf wird geladen…',
    conflict:
      'Diese Anfragekennung passt nicht zum gespeicherten Vorschlag. Auf dem Server wurde nichts geändert.',
    reference: 'Vorschlagskennung',
  },
  fr: {
    title: 'Propose un jeu',
    intro: 'Les prochains jeux naissent à votre table',
    name: 'Nom du jeu',
    rules: 'Comment y jouer ?',
    audience: 'Pour qui ?',
    groups: ['Famille', 'Amis', 'Enfants', 'Deux joueurs'],
    credit: 'Ton nom · facultatif',
    privacy:
      'Laisse le nom vide pour rester anonyme. Ne donne ni adresse, ni téléphone, ni information privée.',
    review:
      'Les propositions sont examinées en privé. Le vote public et la publication ne sont pas encore disponibles. Aucune date de réalisation n’est promise.',
    save: 'Enregistrer le brouillon',
    saved: 'Brouillon enregistré sur cet appareil',
    send: 'Envoyer la proposition',
    sending: 'Envoi…',
    back: 'Retour aux jeux',
    invalid: 'Nom : 2–60 caractères. Règles : 20–600 caractères.',
    storage: 'Lecture ou enregistrement impossible. La page reste ouverte ; réessaie.',
    network: 'La réception n’a pas pu être confirmée. Réessaie la même proposition.',
    rate: 'Limite d’envoi atteinte. Réessaie dans une heure ; ta proposition est conservée.',
    pending:
      'Réception non confirmée. La même proposition est conservée pour éviter un doublon lors du prochain essai.',
    success: 'Proposition reçue !',
    successNote: 'Merci ! Elle est dans la file privée de validation et n’a pas été publiée.',
    receiptWarning:
      'Le serveur l’a reçue, mais la confirmation n’a pas pu être enregistrée ici. Réessayer ne créera pas de doublon.',
    another: 'Nouvelle proposition',
    retry: tryAgain.fr,
    loading: 'Chargement du brouillon…',
    conflict:
      'Cet identifiant ne correspond pas à la proposition enregistrée. Aucune proposition du serveur n’a été modifiée.',
    reference: 'Identifiant',
  },
};
