/*
 * Holds the texts of the shedding game for players on their own phones, by language, and fills the
 * move limit into the rules. The English texts stand apart because their keys define the type that
 * the other languages must satisfy, so the compiler reports a missing or misspelt key. Of these
 * texts only rules has a placeholder, and remoteSheddingRules completes it.
 */
import type { Locale } from '@/contracts/locales';

/**
 * A key added here stops the other four languages from compiling until they have it too.
 */
const en = {
  minimum: '2–4 players, each on their own phone.',
  hidden: 'Your hand is covered',
  reveal: 'Show my hand',
  updating: 'Updating the table… your cards stay covered until we reconnect.',
  waiting: 'Waiting for your turn',
  yourTurn: 'Your turn! Play a card or draw.',
  rules:
    'Match the category or number. Drawing ends your turn. Reverse and skip change whose turn it is; gather makes everyone else draw a card. The first to empty their hand wins. If nobody is out after {limit} moves, the fewest cards win.',
};

/**
 * Only the keys are checked, not the wording: a translation that lost its {limit} would still
 * compile.
 */
type RemoteSheddingWords = Record<keyof typeof en, string>;

/**
 * The record needs an entry for each Locale, so a lookup by locale needs no fallback; a new locale
 * has to be added here before the code compiles.
 */
export const remoteSheddingCopy: Record<Locale, RemoteSheddingWords> = {
  ar: {
    minimum: '2–4 لاعبين، كل واحد من تلفونه.',
    hidden: 'إيدك مغطّاة',
    reveal: 'اكشف إيدي',
    updating: 'عم نحدّث الطاولة… ورقك مغطّى ليرجع الاتصال.',
    waiting: 'بانتظار دورك',
    yourTurn: 'دورك! اختار ورقة أو اسحب.',
    rules:
      'طابق الفئة أو الرقم. السحب بينهي دورك. العكس والتخطي بيغيّروا الدور، والجمع بيخلّي كل الباقيين يسحبوا ورقة. أول واحد بيخلّص ورقه بيفوز، وإذا وصلت الجولة لـ{limit} حركة وما حدا خلّص، الأقل ورقًا بيفوز.',
  },
  en,
  nl: {
    minimum: '2–4 spelers, ieder op een eigen telefoon.',
    hidden: 'Je kaarten zijn afgedekt',
    reveal: 'Toon mijn kaarten',
    updating: 'De tafel wordt bijgewerkt… je kaarten blijven afgedekt tot de verbinding terug is.',
    waiting: 'Wachten op je beurt',
    yourTurn: 'Jouw beurt! Speel een kaart of pak er een.',
    rules:
      'Speel hetzelfde teken of hetzelfde cijfer. Pak je een kaart, dan is je beurt voorbij. Keren en overslaan veranderen wie er aan de beurt is; bij rapen pakken alle anderen een kaart. Wie als eerste geen kaarten meer heeft, wint. Is na {limit} zetten niemand klaar, dan winnen de minste kaarten.',
  },
  de: {
    minimum: '2–4 Personen, jede am eigenen Handy.',
    hidden: 'Deine Karten sind verdeckt',
    reveal: 'Meine Karten zeigen',
    updating:
      'Der Tisch wird aktualisiert … deine Karten bleiben verdeckt, bis die Verbindung steht.',
    waiting: 'Gleich bist du dran',
    yourTurn: 'Du bist dran! Spiel oder zieh eine Karte.',
    rules:
      'Lege das gleiche Zeichen oder die gleiche Zahl. Ziehen beendet deinen Zug. Umkehren und Aussetzen ändern, wer dran ist; bei Sammeln ziehen alle anderen eine Karte. Wer zuerst keine Karten mehr hat, gewinnt. Ist nach {limit} Zügen niemand fertig, gewinnen die wenigsten Karten.',
  },
  fr: {
    minimum: '2 à 4 joueurs, chacun sur son téléphone.',
    hidden: 'Tes cartes sont cachées',
    reveal: 'Montrer mes cartes',
    updating:
      'Mise à jour de la table… tes cartes restent cachées jusqu’au retour de la connexion.',
    waiting: 'En attendant ton tour',
    yourTurn: 'À toi ! Joue une carte ou pioche.',
    rules:
      'Joue le même signe ou le même nombre. Si tu pioches, ton tour est fini. L’inversion et le saut changent l’ordre des tours ; avec la récolte, tous les autres piochent une carte. Qui n’a plus de cartes en premier gagne. Si personne n’a fini après {limit} coups, la main la plus courte gagne.',
  },
};

/**
 * Takes the whole entry of one language but reads only its rules. With a limit of 200 the English
 * text says "after 200 moves". A string pattern replaces just the first match, so a translation
 * can name {limit} once; without it the text comes back unchanged. String gives Western digits in
 * each language, like the "2–4" in the Arabic minimum.
 */
export const remoteSheddingRules = ({ rules }: RemoteSheddingWords, limit: number): string =>
  rules.replace('{limit}', String(limit));
