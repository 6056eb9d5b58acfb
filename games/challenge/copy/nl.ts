/*
 * Supplies the Dutch texts for a proverb duel between two players, as one flat object of plain
 * strings. The one value not written out here is the retry label, which is the Dutch entry of a
 * separate word list. The type comes from the English copy through a type-only import, which is
 * erased when the code is built, so the compiler checks this object against it without the English
 * texts being loaded.
 */
import { tryAgain } from '@/words/try-again';

import type { ChallengeWords } from './en';

/**
 * Several texts state facts that nothing here derives, so they have to be edited by hand when the
 * game changes: five proverbs in `rules` and `invite`, 24 hours in `rules`, and a code of 12
 * characters in `invalid`. The two keys that end in `Unsaved` are variants for a browser that does
 * not remember the duel, so a change to one text of such a pair usually concerns the other.
 * `invite` ends with a colon and `expires` stops before its moment, so both need a value after
 * them.
 */
export const nl: ChallengeWords = {
  title: 'Spreekwoordduel',
  tag: 'Jij en ik, ieder op z’n eigen moment',
  rules:
    'Vijf spreekwoorden, één punt per goed antwoord. Speel en stuur een vriend de link; jullie hoeven niet tegelijk online te zijn. Antwoorden en scores zie je als jullie allebei klaar zijn. De link werkt 24 uur.',
  local: 'Eén telefoon op tafel',
  remote: 'Daag een vriend uit met een link',
  name: 'Je naam',
  face: 'Kies je avatar',
  create: 'Duel beginnen',
  join: 'Duel aannemen',
  code: 'Link of code van het duel',
  invalid: 'Vul een Lumora-duellink of een code van 12 tekens in.',
  copy: 'Duellink kopiëren',
  copied: 'Link gekopieerd',
  invite: 'Vijf spreekwoorden, jij en ik. Open het duel en speel wanneer het jou uitkomt:',
  turn: 'Spreekwoord',
  submit: 'Antwoord bevestigen',
  done: 'Je antwoorden zijn binnen!',
  waiting: 'Nu is je vriend aan de beurt. Kom later op dit apparaat terug naar dit duel.',
  waitingUnsaved:
    'Nu is je vriend aan de beurt. Laat deze pagina open: deze browser onthoudt het duel niet.',
  alone: 'Stuur een vriend de link. Wie als eerste meedoet, wordt je tegenstander.',
  progress: 'Opgeslagen antwoorden',
  hidden: 'Antwoorden en scores blijven verborgen tot jullie allebei klaar zijn.',
  refresh: 'Duel verversen',
  retry: tryAgain.nl,
  restore: 'Verder met je duel',
  new: 'Nieuw duel',
  result: 'Uitslag van het duel',
  review: 'Antwoorden bekijken',
  correct: 'Juiste antwoord',
  close: 'Duel sluiten',
  closeAsk: 'Als je sluit, kan geen van jullie het duel nog afmaken. Toch sluiten?',
  cancel: 'Openhouden',
  closed: 'Duel gesloten',
  error: 'Geen verbinding. Je voortgang is opgeslagen; probeer het opnieuw.',
  expired: 'Dit duel bestaat niet of niet meer.',
  full: 'Beide plekken zijn bezet. Vraag om een nieuwe link.',
  taken:
    'Die naam is al in gebruik. Je eigen duel? Speel verder in de app of browser waar je begon. Anders voeg je een bijnaam toe.',
  storage:
    'Je voortgang kon niet op dit apparaat worden opgeslagen. Sta opslag toe en probeer het opnieuw.',
  back: 'Terug naar de spellen',
  loading: 'Je duel wordt klaargezet…',
  privacy:
    'De link is alleen een uitnodiging. Je weg terug naar dit duel staat op dit apparaat: wis de gegevens dus niet voordat het duel voorbij is. Je naam en antwoorden worden bij het duel bewaard, zodat je vriend tegen je kan spelen.',
  privacyUnsaved:
    'De link is alleen een uitnodiging. Deze browser onthoudt het duel niet: sluit je de app, dan kun je niet meer terug. Je naam en antwoorden worden bij het duel bewaard, zodat je vriend tegen je kan spelen.',
  saved: 'Uitslag bewaard in de eregalerij op dit apparaat.',
  saveResult: 'Uitslag bewaren',
  pending: 'Een eerder verzoek is nog niet bevestigd. Probeer dat opnieuw voordat je verdergaat.',
  points: 'punten',
  empty: 'Je vriend',
  expires: 'Beschikbaar tot',
};
