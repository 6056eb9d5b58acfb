/*
 * Holds the texts shown around a game that is saved between moves, in five languages, and picks
 * the ones that are true for the game at hand. The English texts fix the set of keys, and the
 * compiler holds the other languages to it. `sessionWords` then builds a new object in layers:
 * shared texts, the game's own, those for a result in the history, and last those for an unsaved
 * game. A later layer wins over an earlier one, so the order decides what players read. The shared
 * tables are never changed.
 */
import type { Locale } from '@/contracts/locales';
import { historyCopy } from '@/games/history/copy';
import { partyCopy } from '@/words/party';
import { scoreCopy } from '@/words/score/score-copy';
import { tryAgain } from '@/words/try-again';

/**
 * Serves both as the English texts and as the source of the `SessionWords` type. A key added here
 * must be added to the other four languages too, or the code no longer compiles. `readFailed`,
 * `writeFailed`, `unavailable`, `inUse`, `corrupt`, `historyFailed` and `limit` are also keys that
 * `failureText` returns, so a new name for one has to be changed there as well. That function can
 * return `namesError` and `stale` too, which have no shared text and can only come from a game's
 * own texts.
 */
const en = {
  title: 'Your table is waiting',
  resume: 'Resume game',
  device: 'Names, avatars and scores are saved on this device.',
  saved: 'Saved on this device',
  saving: 'Saving move…',
  loading: 'Opening your session…',
  keep: 'Save and return to games',
  end: 'End session',
  finish: 'Finish and save result',
  finishNote: 'Completed rounds count towards your history. An unfinished round adds no points.',
  noRounds: 'No round is complete yet. Return to finish later, or discard this session.',
  discard: 'Discard session',
  discardTitle: 'Discard this session?',
  discardNote: "This session's board and scores will be removed. Earlier results stay in history.",
  cancel: 'Keep playing',
  retry: tryAgain.en,
  readFailed: 'Could not open the saved session. Try again.',
  writeFailed: 'Could not confirm the move was saved. Retry before continuing.',
  unavailable: 'Device storage is unavailable. Enable storage and try again.',
  inUse: 'This session is open in another window. Return there or close it and retry.',
  corrupt:
    'This session cannot be read or uses an unsupported version. It has not been removed. Retry or discard it yourself.',
  historyFailed: 'Could not save the result to history. Your session is safe; try again.',
  pendingResult: 'Your result is ready to save',
  limit: 'This session has reached its round limit. Save the result and start a new session.',
};

/** The texts shared by all games that are saved on this device between moves. */
export type SessionWords = typeof en;

/**
 * A new text that says something is saved, in any language, also needs a replacement in
 * `sessionWords`, because the test beside this file looks for such words in the texts of an
 * unsaved game. For example, the French `keep` starts with "Garder", which the test would report
 * if `keep` were not replaced there. Texts about a failing store, and `limit`, are exempt by their
 * key. The type demands all keys for each locale, so there is no fallback to English.
 */
export const localSessionCopy: Record<Locale, SessionWords> = {
  ar: {
    title: 'جلستكم بانتظاركم',
    resume: 'كمّلوا اللعب',
    device: 'الأسماء والوجوه والنقاط محفوظة على هذا الجهاز.',
    saved: 'محفوظة على هذا الجهاز',
    saving: 'جارٍ حفظ الحركة…',
    loading: 'نجهّز جلستكم…',
    keep: 'احفظ وارجع للألعاب',
    end: 'إنهاء الجلسة',
    finish: 'إنهاء وحفظ النتيجة',
    finishNote:
      'نحفظ نقاط الجولات المكتملة في سجل الألعاب. الجولة الحالية غير المكتملة لا تضيف نقاطًا.',
    noRounds: 'لسّه ما خلّصتوا جولة. فيكم ترجعوا وتكملوا لاحقًا، أو تحذفوا الجلسة.',
    discard: 'حذف الجلسة',
    discardTitle: 'نحذف هذه الجلسة؟',
    discardNote: 'ستُحذف اللوحة والنقاط المحفوظة لهذه الجلسة. نتائج الجلسات السابقة تبقى في السجل.',
    cancel: 'كمّل اللعب',
    retry: 'أعد المحاولة',
    readFailed: 'تعذّر فتح الجلسة المحفوظة. أعد المحاولة.',
    writeFailed: 'تعذّر تأكيد حفظ الحركة. أعد المحاولة قبل مواصلة اللعب.',
    unavailable: 'الحفظ على الجهاز غير متاح الآن. فعّل التخزين ثم أعد المحاولة.',
    inUse: 'هذه الجلسة مفتوحة في نافذة أخرى. ارجع إليها أو أغلقها ثم أعد المحاولة.',
    corrupt:
      'تعذّر قراءة هذه الجلسة أو إصدارها غير مدعوم. لم نحذفها؛ يمكنك إعادة المحاولة أو حذفها بنفسك.',
    historyFailed: 'تعذّر حفظ النتيجة في السجل. جلستك محفوظة؛ أعد المحاولة.',
    pendingResult: 'نتيجتكم جاهزة للحفظ',
    limit: 'وصلتم إلى حد الجولات لهذه الجلسة. احفظوا النتيجة وابدؤوا جلسة جديدة.',
  },
  en,
  nl: {
    title: 'Jullie tafel wacht',
    resume: 'Spel hervatten',
    device: 'Namen, avatars en scores staan op dit apparaat.',
    saved: 'Bewaard op dit apparaat',
    saving: 'Zet wordt bewaard…',
    loading: 'Jullie spel wordt geopend…',
    keep: 'Bewaren en terug naar de spellen',
    end: 'Spel beëindigen',
    finish: 'Afronden en uitslag bewaren',
    finishNote:
      'Voltooide rondes tellen mee voor jullie geschiedenis. Een ronde die niet af is, levert geen punten op.',
    noRounds: 'Er is nog geen ronde voltooid. Kom later terug, of verwijder dit spel.',
    discard: 'Spel verwijderen',
    discardTitle: 'Dit spel verwijderen?',
    discardNote:
      'Het bord en de scores van dit spel worden verwijderd. Eerdere uitslagen blijven in de geschiedenis.',
    cancel: 'Verder spelen',
    retry: tryAgain.nl,
    readFailed: 'Het bewaarde spel kon niet worden geopend. Probeer het opnieuw.',
    writeFailed: 'Niet zeker of de zet bewaard is. Probeer het opnieuw voor je verder speelt.',
    unavailable:
      'Er kan nu niets op dit apparaat worden bewaard. Zet opslag aan en probeer het opnieuw.',
    inUse:
      'Dit spel staat open in een ander venster. Ga daarheen terug, of sluit het en probeer het opnieuw.',
    corrupt:
      'Dit spel is onleesbaar of hoort bij een andere versie. Het is niet verwijderd. Probeer het opnieuw of verwijder het zelf.',
    historyFailed:
      'De uitslag kon niet in de geschiedenis worden bewaard. Je spel is veilig; probeer het opnieuw.',
    pendingResult: 'De uitslag staat klaar om te bewaren',
    limit:
      'Dit spel heeft het maximale aantal rondes bereikt. Bewaar de uitslag en begin een nieuw spel.',
  },
  de: {
    title: 'Euer Tisch wartet',
    resume: 'Weiterspielen',
    device: 'Namen, Avatare und Punkte sind auf diesem Gerät gespeichert.',
    saved: 'Auf diesem Gerät gespeichert',
    saving: 'Zug wird gespeichert …',
    loading: 'Euer Spiel wird geöffnet …',
    keep: 'Speichern und zurück zu den Spielen',
    end: 'Spiel beenden',
    finish: 'Beenden und Ergebnis speichern',
    finishNote:
      'Fertige Runden zählen für euren Verlauf. Eine angefangene Runde bringt keine Punkte.',
    noRounds: 'Noch ist keine Runde fertig. Kommt später wieder oder verwerft das Spiel.',
    discard: 'Spiel verwerfen',
    discardTitle: 'Dieses Spiel verwerfen?',
    discardNote:
      'Spielfeld und Punkte dieses Spiels werden gelöscht. Frühere Ergebnisse bleiben im Verlauf.',
    cancel: 'Weiterspielen',
    retry: tryAgain.de,
    readFailed: 'Das gespeicherte Spiel ließ sich nicht öffnen. Versucht es noch einmal.',
    writeFailed:
      'Es ist unklar, ob der Zug gespeichert wurde. Versucht es noch einmal, bevor ihr weiterspielt.',
    unavailable:
      'Auf diesem Gerät lässt sich gerade nichts speichern. Erlaubt das Speichern und versucht es noch einmal.',
    inUse:
      'Dieses Spiel ist in einem anderen Fenster offen. Geht dorthin zurück oder schließt es und versucht es noch einmal.',
    corrupt:
      'Dieses Spiel ist nicht lesbar oder stammt aus einer anderen Version. Es wurde nicht gelöscht. Versucht es noch einmal oder verwerft es selbst.',
    historyFailed:
      'Das Ergebnis ließ sich nicht im Verlauf speichern. Euer Spiel ist sicher; versucht es noch einmal.',
    pendingResult: 'Euer Ergebnis kann gespeichert werden',
    limit:
      'Dieses Spiel hat die Höchstzahl an Runden erreicht. Speichert das Ergebnis und beginnt ein neues.',
  },
  fr: {
    title: 'Votre table vous attend',
    resume: 'Reprendre la partie',
    device: 'Les noms, les avatars et les scores sont enregistrés sur cet appareil.',
    saved: 'Enregistré sur cet appareil',
    saving: 'Enregistrement du coup…',
    loading: 'Ouverture de votre partie…',
    keep: 'Garder et revenir aux jeux',
    end: 'Terminer la partie',
    finish: 'Terminer et garder le résultat',
    finishNote:
      'Les manches finies comptent dans votre historique. Une manche en cours ne rapporte rien.',
    noRounds: 'Aucune manche n’est encore finie. Revenez plus tard, ou supprimez cette partie.',
    discard: 'Supprimer la partie',
    discardTitle: 'Supprimer cette partie ?',
    discardNote:
      'Le plateau et les scores de cette partie seront supprimés. Les anciens résultats restent dans l’historique.',
    cancel: 'Continuer à jouer',
    retry: tryAgain.fr,
    readFailed: 'Impossible d’ouvrir la partie enregistrée. Réessayez.',
    writeFailed: 'Impossible de savoir si le coup est enregistré. Réessayez avant de continuer.',
    unavailable:
      'Impossible d’enregistrer sur cet appareil pour l’instant. Activez le stockage et réessayez.',
    inUse:
      'Cette partie est ouverte dans une autre fenêtre. Retournez-y, ou fermez-la et réessayez.',
    corrupt:
      'Cette partie est illisible ou vient d’une autre version. Elle n’a pas été supprimée. Réessayez ou supprimez-la vous-mêmes.',
    historyFailed:
      'Impossible d’enregistrer le résultat dans l’historique. Votre partie n’est pas perdue ; réessayez.',
    pendingResult: 'Votre résultat est prêt à enregistrer',
    limit: 'Cette partie n’a plus de manches. Gardez le résultat et commencez-en une nouvelle.',
  },
};

/**
 * Returns the shared texts, some of them replaced by the game's own. For an `unsaved` game, texts
 * such as `saved` say that it is not saved. Once the result is `kept`, the texts about a result that
 * waits and about discarding the game say that it is in the history.
 */
export function sessionWords<Own extends object>(
  lang: Locale,
  { unsaved, kept }: { unsaved: boolean; kept: boolean },
  own?: Own,
): SessionWords & Own {
  // This is the history's text for a result that it holds. It is not the shared text with the key
  // `saved`, which is about the game on this device.
  const { saved } = historyCopy[lang];
  // The history texts come after `own`, so that they also replace a `discardNote` that the game
  // brings itself. With `own` as `{ discardNote: 'A' }`, the players read 'A' while `kept` is
  // false, and the history's text once it is true. If `own` is undefined or `kept` is false, that
  // spread adds nothing. The cast is needed because the compiler cannot work out that the merged
  // object has the type `SessionWords & Own`.
  const words = {
    ...localSessionCopy[lang],
    ...own,
    ...(kept && { pendingResult: saved, discardNote: saved }),
  } as SessionWords & Own;
  // From here on, the game is lost when the page or app closes, so texts that promise a saved game
  // have to go.
  if (!unsaved) return words;
  // One sentence stands in for six different texts. The test recognises it by comparing with
  // `saved`, and so lets it pass even if it contains a word for saving.
  const notice = scoreCopy[lang].unsaved;
  // These replacements come last, so they win over the game's own texts and over the history's: if
  // a game is both `unsaved` and `kept`, `pendingResult` and `discardNote` show the notice. The
  // two buttons need a label instead of a notice. `finish` takes `words.end`, not the shared text,
  // so that a game's own `end` is respected: in English, "Finish and save result" becomes "End
  // session" by default. `keep` would promise to save, so it only speaks of going back.
  return {
    ...words,
    saved: notice,
    saving: notice,
    device: notice,
    discardNote: notice,
    finishNote: notice,
    pendingResult: notice,
    finish: words.end,
    keep: partyCopy[lang].back,
  };
}
