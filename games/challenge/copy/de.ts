/*
 * Holds the German texts of the challenge, which ChallengeScreen reaches through challengeCopy
 * when the locale is de. The ChallengeWords type comes from the English texts, so a key that is
 * missing or misspelled here fails to compile. The label for trying again is taken from the shared
 * words instead of being written out.
 */
import { tryAgain } from '@/words/try-again';

import type { ChallengeWords } from './en';

/**
 * The player is addressed as “du”, and “ihr” means both players at once, as in rules, hidden and
 * closeAsk; a text that mixes them up changes who is meant. The screen puts restore and retry on
 * two buttons that both call game.retry(): restore when a saved challenge cannot be shown, retry
 * under the notice about a pending request. The text error is the fallback for failures that have
 * no text of their own, so it has to fit causes of many kinds.
 */
export const de: ChallengeWords = {
  title: 'Sprichwort-Duell',
  tag: 'Du und ich, wann es passt',
  rules:
    'Fünf Sprichwörter, ein Punkt pro richtiger Antwort. Spiel und schick den Link an einen Freund; ihr müsst nicht gleichzeitig online sein. Antworten und Punkte seht ihr, wenn beide fertig sind. Der Link gilt 24 Stunden.',
  local: 'Ein Handy auf dem Tisch',
  remote: 'Per Link herausfordern',
  name: 'Dein Name',
  face: 'Wähle deinen Avatar',
  create: 'Duell starten',
  join: 'Duell annehmen',
  code: 'Link oder Code des Duells',
  invalid: 'Gib einen Lumora-Duell-Link oder einen Code mit 12 Zeichen ein.',
  copy: 'Duell-Link kopieren',
  copied: 'Link kopiert',
  invite: 'Fünf Sprichwörter, du und ich. Öffne das Duell und spiel, wann es dir passt:',
  turn: 'Sprichwort',
  submit: 'Antwort bestätigen',
  done: 'Alle Antworten abgegeben!',
  waiting: 'Jetzt fehlt noch dein Gegenüber. Komm später auf diesem Gerät zum Duell zurück.',
  waitingUnsaved:
    'Jetzt fehlt noch dein Gegenüber. Lass diese Seite offen: Dieser Browser merkt sich das Duell nicht.',
  alone: 'Schick den Link an einen Freund. Wer zuerst annimmt, spielt gegen dich.',
  progress: 'Gespeicherte Antworten',
  hidden: 'Antworten und Punkte bleiben verborgen, bis ihr beide fertig seid.',
  refresh: 'Duell aktualisieren',
  retry: tryAgain.de,
  restore: 'Duell fortsetzen',
  new: 'Neues Duell',
  result: 'Ergebnis des Duells',
  review: 'Antworten ansehen',
  correct: 'Richtige Antwort',
  close: 'Duell schließen',
  closeAsk: 'Danach könnt ihr beide nicht mehr weiterspielen. Wirklich schließen?',
  cancel: 'Offen lassen',
  closed: 'Duell geschlossen',
  error: 'Keine Verbindung. Dein Stand ist gespeichert; versuch es noch einmal.',
  expired: 'Dieses Duell gibt es nicht oder nicht mehr.',
  full: 'Beide Plätze sind besetzt. Bitte um einen neuen Link.',
  taken:
    'Der Name ist vergeben. Dein eigenes Duell? Spiel in der App oder im Browser vom letzten Mal weiter. Sonst häng einen Spitznamen an.',
  storage:
    'Dein Stand konnte auf diesem Gerät nicht gespeichert werden. Erlaube das Speichern und versuch es noch einmal.',
  back: 'Zurück zu den Spielen',
  loading: 'Dein Duell wird vorbereitet …',
  privacy:
    'Der Link ist nur eine Einladung. Dein Weg zurück ins Duell liegt auf diesem Gerät: Lösch die Daten also nicht, bevor das Duell vorbei ist. Dein Name und deine Antworten werden beim Duell gespeichert, damit dein Gegenüber gegen dich spielen kann.',
  privacyUnsaved:
    'Der Link ist nur eine Einladung. Dieser Browser merkt sich das Duell nicht: Wenn du die App schließt, kannst du nicht mehr zurück. Dein Name und deine Antworten werden beim Duell gespeichert, damit dein Gegenüber gegen dich spielen kann.',
  saved: 'Das Ergebnis steht in der Ruhmeshalle dieses Geräts.',
  saveResult: 'Ergebnis speichern',
  pending:
    'Eine frühere Anfrage ist noch nicht bestätigt. Wiederhol sie, bevor du weiter antwortest.',
  points: 'Punkte',
  empty: 'Dein Gegenüber',
  expires: 'Verfügbar bis',
};
