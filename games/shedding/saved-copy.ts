/*
 * Supplies the texts around a stored game, from loading and resuming to deleting it or leaving the
 * table, in five languages. The English set fixes which texts exist, and the type of the table
 * holds the other languages to the same fields. `savedWords` is the way to get a set that fits the
 * game: it returns the table's own entry for a saved game, and for an unsaved one a copy in which
 * texts about saving are swapped for words from other copy modules. Reading the table directly
 * skips that swap.
 */
import type { Locale } from '@/contracts/locales';
import { localSessionCopy } from '@/games/session/copy';
import { partyCopy } from '@/words/party';
import { scoreCopy } from '@/words/score/score-copy';
import { tryAgain } from '@/words/try-again';

import { sheddingCopy } from './copy';

/**
 * Declared apart from the table because it serves twice: as the English entry and, through `typeof
 * en`, as the shape of every language. Without `as const` its values have the type `string`, which
 * lets the translations differ. A field added here must be added to the other four languages
 * before the code compiles. Some texts describe what the app does, so they must change along with
 * it: `loadError` says that nothing has been deleted, and `saveError` says that the hands are
 * covered.
 */
const en = {
  loading: 'Loading your table…',
  savedTitle: 'Your table is waiting',
  savedNote:
    'Continue from the last saved move. Hands stay covered until the current player reveals theirs.',
  resume: 'Resume game',
  discard: 'Start a new game',
  discardTitle: 'Delete the saved game?',
  discardNote: 'This table’s progress will be removed from this device. It cannot be recovered.',
  confirmDiscard: 'Delete and start again',
  cancel: 'Keep saved game',
  saving: 'Saving the move…',
  saveError:
    'The move could not be confirmed as saved. Hands are covered; retry saving before continuing or leaving.',
  retry: tryAgain.en,
  loadError: 'We could not read the saved game. Try again; nothing has been deleted.',
  corrupt:
    'This saved game could not be restored. You may need an app update. Retry or delete it to start again.',
  inUse: 'This table is open in another tab. Leave the game there, then try again here.',
  unavailable:
    'Local saving is unavailable here. Enable browser storage or open the game in the app, then try again.',
  deviceNote:
    'Saved on this device; play works offline. Deleting the app or browser data removes the saved game.',
  leaveTitle: 'Keep this table for later?',
  leaveNote: 'Every completed move is saved. Return to the same table with hands covered.',
  leave: 'Leave and keep saved',
};

/**
 * `Record<Locale, …>` makes a missing language a type error, and so is a missing or misspelled
 * field within one. The translations differ in how they address people, and new texts should
 * match: the Arabic is colloquial Levantine, the Dutch says `je` to one person, the German speaks
 * to the group as `ihr`, and the French uses `vous`. The retry label is shared through `tryAgain`
 * except in Arabic, which has its own here, so a change to the shared word does not reach it.
 */
export const sheddingDurableCopy: Record<Locale, typeof en> = {
  ar: {
    loading: 'عم نرجّع طاولتك…',
    savedTitle: 'طاولتك ناطرتك',
    savedNote: 'كمّل من آخر حركة محفوظة. الورق بيبقى مغطّى لحد ما صاحب الدور يكشف إيده.',
    resume: 'كمّل اللعبة',
    discard: 'ابدأ لعبة جديدة',
    discardTitle: 'نمسح اللعبة المحفوظة؟',
    discardNote: 'رح ينمسح تقدّم هالطاولة من هالجهاز. ما فينا نرجّعه بعدين.',
    confirmDiscard: 'امسح وابدأ من جديد',
    cancel: 'خلّيها محفوظة',
    saving: 'عم نحفظ الحركة…',
    saveError: 'ما تأكّد حفظ الحركة. الورق مغطّى؛ أعد الحفظ قبل ما نكمّل أو نطلع.',
    retry: 'أعد المحاولة',
    loadError: 'ما قدرنا نقرأ اللعبة المحفوظة. جرّب مرة تانية؛ ما مسحنا شي.',
    corrupt:
      'ما قدرنا نسترجع هالنسخة من اللعبة. ممكن تحتاج تحديث التطبيق. فيك تعيد المحاولة أو تمسحها وتبدأ من جديد.',
    inUse: 'هالطاولة مفتوحة بتبويب تاني. سكّر اللعبة هناك وبعدين أعد المحاولة هون.',
    unavailable:
      'الحفظ المحلي مو متاح هون. فعّل تخزين المتصفح أو افتح اللعبة بالتطبيق، وبعدين أعد المحاولة.',
    deviceNote:
      'اللعبة بتنحفظ على هالجهاز وبتشتغل بدون إنترنت. مسح التطبيق أو بيانات المتصفح بيمسحها.',
    leaveTitle: 'نحفظ الطاولة لبعدين؟',
    leaveNote: 'كل حركة خلصت محفوظة. لما ترجع، بتلاقي الطاولة والورق مغطّى.',
    leave: 'اطلع وخليها محفوظة',
  },
  en,
  nl: {
    loading: 'Je tafel wordt geladen…',
    savedTitle: 'Je tafel wacht',
    savedNote:
      'Ga verder vanaf de laatste bewaarde zet. Alle handen blijven verborgen tot wie aan de beurt is de eigen hand toont.',
    resume: 'Spel hervatten',
    discard: 'Nieuw spel beginnen',
    discardTitle: 'Het bewaarde spel verwijderen?',
    discardNote: 'De voortgang van deze tafel verdwijnt van dit apparaat en komt niet meer terug.',
    confirmDiscard: 'Verwijderen en opnieuw beginnen',
    cancel: 'Spel bewaren',
    saving: 'De zet wordt bewaard…',
    saveError:
      'Niet zeker of de zet bewaard is. De handen zijn verborgen; bewaar opnieuw voor je verdergaat of weggaat.',
    retry: tryAgain.nl,
    loadError:
      'Het bewaarde spel kon niet worden gelezen. Probeer het opnieuw; er is niets verwijderd.',
    corrupt:
      'Dit bewaarde spel kon niet worden hersteld. Misschien is een update van de app nodig. Probeer het opnieuw of verwijder het om opnieuw te beginnen.',
    inUse:
      'Deze tafel staat open in een ander tabblad. Verlaat het spel daar en probeer het hier opnieuw.',
    unavailable:
      'Bewaren op dit apparaat kan hier niet. Zet browseropslag aan of open het spel in de app en probeer het opnieuw.',
    deviceNote:
      'Bewaard op dit apparaat; je speelt zonder internet. Wie de app of browsergegevens wist, wist ook het spel.',
    leaveTitle: 'Deze tafel voor later bewaren?',
    leaveNote:
      'Elke voltooide zet is bewaard. Je komt terug aan dezelfde tafel, met verborgen handen.',
    leave: 'Weggaan en bewaren',
  },
  de: {
    loading: 'Euer Tisch wird geladen …',
    savedTitle: 'Euer Tisch wartet',
    savedNote:
      'Weiter geht es nach dem letzten gespeicherten Zug. Alle Karten bleiben verdeckt, bis wer dran ist die eigenen aufdeckt.',
    resume: 'Weiterspielen',
    discard: 'Neues Spiel beginnen',
    discardTitle: 'Gespeichertes Spiel löschen?',
    discardNote:
      'Der Stand dieses Tisches wird von diesem Gerät gelöscht und lässt sich nicht zurückholen.',
    confirmDiscard: 'Löschen und neu beginnen',
    cancel: 'Spiel behalten',
    saving: 'Der Zug wird gespeichert …',
    saveError:
      'Es ist unklar, ob der Zug gespeichert wurde. Die Karten sind verdeckt; speichert noch einmal, bevor ihr weiterspielt oder geht.',
    retry: tryAgain.de,
    loadError:
      'Das gespeicherte Spiel ließ sich nicht lesen. Versucht es noch einmal; es wurde nichts gelöscht.',
    corrupt:
      'Dieses gespeicherte Spiel ließ sich nicht wiederherstellen. Vielleicht braucht die App ein Update. Versucht es noch einmal oder löscht es und beginnt neu.',
    inUse:
      'Dieser Tisch ist in einem anderen Tab offen. Verlasst das Spiel dort und versucht es hier noch einmal.',
    unavailable:
      'Hier lässt sich nichts speichern. Schaltet den Browserspeicher ein oder öffnet das Spiel in der App und versucht es noch einmal.',
    deviceNote:
      'Auf diesem Gerät gespeichert; ihr spielt ohne Internet. Wer die App oder Browserdaten löscht, löscht auch das Spiel.',
    leaveTitle: 'Diesen Tisch für später behalten?',
    leaveNote:
      'Jeder fertige Zug ist gespeichert. Ihr kommt an denselben Tisch zurück, mit verdeckten Karten.',
    leave: 'Gehen und behalten',
  },
  fr: {
    loading: 'Chargement de votre table…',
    savedTitle: 'Votre table vous attend',
    savedNote:
      'Reprenez après le dernier coup enregistré. Les mains restent cachées jusqu’à ce que la personne dont c’est le tour montre la sienne.',
    resume: 'Reprendre la partie',
    discard: 'Commencer une nouvelle partie',
    discardTitle: 'Supprimer la partie enregistrée ?',
    discardNote:
      'La progression de cette table sera supprimée de cet appareil, sans retour possible.',
    confirmDiscard: 'Supprimer et recommencer',
    cancel: 'Garder la partie',
    saving: 'Enregistrement du coup…',
    saveError:
      'Impossible de savoir si le coup est enregistré. Les mains sont cachées ; réessayez avant de continuer ou de partir.',
    retry: tryAgain.fr,
    loadError: 'Impossible de lire la partie enregistrée. Réessayez ; rien n’a été supprimé.',
    corrupt:
      'Cette partie n’a pas pu être restaurée. Il faut peut-être mettre l’appli à jour. Réessayez, ou supprimez-la pour recommencer.',
    inUse: 'Cette table est ouverte dans un autre onglet. Quittez-y la partie, puis réessayez ici.',
    unavailable:
      'Impossible d’enregistrer ici. Activez le stockage du navigateur ou ouvrez le jeu dans l’appli, puis réessayez.',
    deviceNote:
      'Enregistré sur cet appareil ; on joue sans internet. Supprimer l’appli ou les données du navigateur supprime la partie.',
    leaveTitle: 'Garder cette table pour plus tard ?',
    leaveNote: 'Chaque coup joué est enregistré. Vous retrouverez la même table, mains cachées.',
    leave: 'Partir et garder la partie',
  },
};

/**
 * Returns the texts around a saved game. For an `unsaved` game, texts such as `deviceNote` say that
 * it is not saved.
 */
export function savedWords(lang: Locale, unsaved: boolean): typeof en {
  // This is the entry of the shared table itself, not a copy, so callers must not change the
  // object they get for a saved game.
  const words = sheddingDurableCopy[lang];
  if (!unsaved) return words;
  // `unsaved` is renamed because the parameter already has that name, and a `const` cannot declare
  // it again in the same function. The parameter is the flag; `notice` is the text telling players
  // that the game is not kept.
  const { unsaved: notice, unsavedGo } = scoreCopy[lang];
  // These come from the general texts of the game, which make no mention of a last saved move.
  const { handoffHint, keepPlaying } = sheddingCopy[lang];
  // The order matters: the spread comes first, so that the fields after it win. In English,
  // `saving` then reads `Loading your table…` instead of `Saving the move…`. A field not named
  // here keeps its wording for saved games, so a new text in `en` that speaks of saving needs a
  // line here as well. `deviceNote` and `leaveNote` share one notice, so the same sentence appears
  // in both places. The result is a new object on each call, and the shared table stays unchanged.
  return {
    ...words,
    savedNote: handoffHint,
    saving: words.loading,
    discardTitle: localSessionCopy[lang].discardTitle,
    cancel: keepPlaying,
    deviceNote: notice,
    leaveTitle: partyCopy[lang].leave,
    leaveNote: notice,
    leave: unsavedGo,
  };
}
