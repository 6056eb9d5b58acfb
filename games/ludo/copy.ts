/*
 * Holds the texts of ludo in five languages, as two tables keyed by locale. English is written
 * first and its shape becomes the type that the other languages must match, so a missing key is a
 * compile error. Screens pick one entry by locale and then replace the names in braces with
 * values. The second table has just three texts of the wider session wording, typed from
 * `SessionWords` so that its keys stay in step with it.
 */
import type { Locale } from '@/contracts/locales';
import type { SessionWords } from '@/games/session/copy';
import { counted } from '@/words/plurals';

/**
 * The source of the keys: a text added here must be added to each other language before the code
 * compiles. Names in braces have to stay as they are in each translation, because the compiler
 * sees plain strings and does not notice a misspelt one. For example, `lastRoll` with Rima and 4
 * reads "Rima · rolled 4". The texts for one and two write out the amount and take no {n}, since
 * Arabic has own forms for these. The rules are prose: a change to the number of players or to the
 * meaning of a six must be made here by hand, in each language.
 */
const en = {
  rules:
    '2–4 players on one phone. Lumora rules: six brings a pawn out and grants another roll. Move clockwise and bring all four pawns to the centre with an exact roll. Landing on an opponent returns it to its yard, except on safe stars. Pawns do not block and three sixes have no penalty. Tap your pawn on the board.',
  roll: 'Roll the die',
  choose: 'Tap a highlighted pawn on the board',
  pawn: 'Pawn',
  next: 'Next turn',
  again: 'Extra roll',
  noMove: 'No legal move for this roll',
  captured: counted('en', '{n} opponent pawn returned', '{n} opponent pawns returned'),
  home: 'Home',
  yard: 'In yard',
  board: 'Ludo board',
  turn: 'Turn: {name}',
  lastRoll: '{name} · rolled {die}',
  lastNone: 'no move',
  lastOut: 'a pawn came out',
  lastMoved: 'pawn {pawn} moved',
  lastArrived: 'pawn {pawn} reached home',
  sentOne: '{name}: 1 pawn sent home',
  sentTwo: '{name}: 2 pawns sent home',
  sentFew: '{name}: {n} pawns sent home',
  leftOne: 'Pawn {pawn} · 1 square to go',
  leftTwo: 'Pawn {pawn} · 2 squares to go',
  // Arabic uses one form of "squares" for 3 to 10, and another for 11 and more.
  leftFew: 'Pawn {pawn} · {n} squares to go',
  leftMany: 'Pawn {pawn} · {n} squares to go',
};

/**
 * Without `as const` on `en`, its texts have the type string, so translations may differ; with it,
 * each language would have to repeat the English words. `captured` has the type that `counted`
 * returns, so each language must build it with that function, passing its own language code:
 * Arabic gives four forms there, the others two. A turn sends back at most four pawns, so
 * `sentFew` covers 3 and 4 and needs no form for larger numbers, while the squares still to go can
 * pass 10 and have `leftMany` as well.
 */
export type LudoWords = typeof en;

/** The texts of ludo, on one phone and at an online table. */
export const ludoCopy: Record<Locale, LudoWords> = {
  ar: {
    rules:
      '2–4 لاعبين على تلفون واحد. نسخة نوفرة: الستة بتطلّع قطعة وبتعطي رمية زيادة. القطع بتمشي مع عقارب الساعة، والفوز لأول واحد بيوصّل قطعه الأربعة للنص برمية على القد. القطعة اللي بتنزل على قطعة خصم بترجّعها لبيتها، إلا على النجوم الآمنة. القطع ما بتسكّر الطريق، والستة تلات مرات ورا بعض ما عليها عقوبة. اكبسوا على قطعتكم عاللوحة.',
    roll: 'ارموا الزهر',
    choose: 'اكبسوا على قطعة مضوّية',
    pawn: 'القطعة',
    next: 'الدور الجاي',
    again: 'رمية زيادة',
    noMove: 'ما في حركة بهالرمية',
    captured: counted(
      'ar',
      'قطعة للخصم رجعت للبيت',
      'قطعتين للخصم رجعوا للبيت',
      '{n} قطع للخصم رجعوا للبيت',
      '{n} قطعة للخصم رجعوا للبيت',
    ),
    home: 'وصلت',
    yard: 'بالبيت',
    board: 'لوحة اللودو',
    turn: 'الدور: {name}',
    lastRoll: '{name} · الرمية {die}',
    lastNone: 'ما في حركة',
    lastOut: 'طلعت قطعة',
    lastMoved: 'مشيت القطعة {pawn}',
    lastArrived: 'وصلت القطعة {pawn}',
    sentOne: '{name}: قطعة رجعت للبيت',
    sentTwo: '{name}: قطعتين رجعوا للبيت',
    sentFew: '{name}: {n} قطع رجعوا للبيت',
    leftOne: 'القطعة {pawn} · باقي خانة وحدة',
    leftTwo: 'القطعة {pawn} · باقي خانتين',
    leftFew: 'القطعة {pawn} · باقي {n} خانات',
    leftMany: 'القطعة {pawn} · باقي {n} خانة',
  },
  en,
  nl: {
    rules:
      '2–4 spelers op één telefoon. Lumora-regels: met een zes komt er een pion op het bord en mag je nog eens gooien. Loop met de klok mee en breng alle vier je pionnen naar het midden; de laatste worp moet precies passen. Kom je op de pion van een ander, dan gaat die terug naar zijn honk, behalve op de veilige sterren. Pionnen blokkeren niet en drie zessen hebben geen gevolgen. Tik op je pion op het bord.',
    roll: 'Gooi de dobbelsteen',
    choose: 'Tik op een pion die oplicht',
    pawn: 'Pion',
    next: 'Volgende beurt',
    again: 'Nog een worp',
    noMove: 'Met deze worp kan niets',
    captured: counted('nl', '{n} pion van een ander terug', '{n} pionnen van anderen terug'),
    home: 'Binnen',
    yard: 'In het honk',
    board: 'Ludobord',
    turn: 'Aan de beurt: {name}',
    lastRoll: '{name} · gooide {die}',
    lastNone: 'geen zet',
    lastOut: 'een pion kwam op het bord',
    lastMoved: 'pion {pawn} verzet',
    lastArrived: 'pion {pawn} is binnen',
    sentOne: '{name}: 1 pion terug naar het honk',
    sentTwo: '{name}: 2 pionnen terug naar het honk',
    sentFew: '{name}: {n} pionnen terug naar het honk',
    leftOne: 'Pion {pawn} · nog 1 vakje',
    leftTwo: 'Pion {pawn} · nog 2 vakjes',
    leftFew: 'Pion {pawn} · nog {n} vakjes',
    leftMany: 'Pion {pawn} · nog {n} vakjes',
  },
  de: {
    rules:
      '2–4 Leute an einem Handy. Lumora-Regeln: Mit einer Sechs kommt eine Figur heraus, und ihr dürft noch einmal würfeln. Zieht im Uhrzeigersinn und bringt alle vier Figuren in die Mitte; der letzte Wurf muss genau passen. Wer auf einer fremden Figur landet, schickt sie zurück an den Start, außer auf den sicheren Sternen. Figuren blockieren nicht, und drei Sechsen haben keine Folgen. Tippt eure Figur auf dem Brett an.',
    roll: 'Würfeln',
    choose: 'Tippe eine leuchtende Figur an',
    pawn: 'Figur',
    next: 'Nächster Zug',
    again: 'Noch ein Wurf',
    noMove: 'Mit diesem Wurf geht nichts',
    captured: counted(
      'de',
      '{n} fremde Figur zurückgeschickt',
      '{n} fremde Figuren zurückgeschickt',
    ),
    home: 'Im Ziel',
    yard: 'Am Start',
    board: 'Ludobrett',
    turn: 'Am Zug: {name}',
    lastRoll: '{name} · {die} gewürfelt',
    lastNone: 'kein Zug',
    lastOut: 'neue Figur im Spiel',
    lastMoved: 'Figur {pawn} gezogen',
    lastArrived: 'Figur {pawn} ist im Ziel',
    sentOne: '{name}: 1 Figur zurück am Start',
    sentTwo: '{name}: 2 Figuren zurück am Start',
    sentFew: '{name}: {n} Figuren zurück am Start',
    leftOne: 'Figur {pawn} · noch 1 Feld',
    leftTwo: 'Figur {pawn} · noch 2 Felder',
    leftFew: 'Figur {pawn} · noch {n} Felder',
    leftMany: 'Figur {pawn} · noch {n} Felder',
  },
  fr: {
    rules:
      '2 à 4 joueurs sur un téléphone. Règles Lumora : avec un six, on sort un pion et on rejoue. Avancez dans le sens des aiguilles d’une montre et amenez vos quatre pions au centre, en tombant juste. Arriver sur un pion adverse le renvoie à sa base, sauf sur les étoiles. Les pions ne bloquent pas et trois six de suite ne coûtent rien. Touchez votre pion sur le plateau.',
    roll: 'Lancer le dé',
    choose: 'Touche un pion qui brille sur le plateau',
    pawn: 'Pion',
    next: 'Tour suivant',
    again: 'Rejoue !',
    noMove: 'Aucun coup possible avec ce lancer',
    captured: counted('fr', '{n} pion adverse renvoyé', '{n} pions adverses renvoyés'),
    home: 'Arrivé',
    yard: 'À la base',
    board: 'Plateau de ludo',
    turn: 'À {name} de jouer',
    lastRoll: '{name} a fait {die}',
    lastNone: 'aucun coup',
    lastOut: 'un pion est sorti',
    lastMoved: 'le pion {pawn} a avancé',
    lastArrived: 'le pion {pawn} est arrivé',
    sentOne: '{name} : 1 pion renvoyé à la base',
    sentTwo: '{name} : 2 pions renvoyés à la base',
    sentFew: '{name} : {n} pions renvoyés à la base',
    leftOne: 'Pion {pawn} · encore 1 case',
    leftTwo: 'Pion {pawn} · encore 2 cases',
    leftFew: 'Pion {pawn} · encore {n} cases',
    leftMany: 'Pion {pawn} · encore {n} cases',
  },
};

/** The texts in which ludo differs from the other saved games. */
export const ludoSessionCopy: Record<
  Locale,
  Pick<SessionWords, 'device' | 'discardNote' | 'limit'>
> = {
  ar: {
    device: 'الأسماء والوجوه والقطع ورمية الزهر محفوظة على هالجهاز.',
    discardNote: 'رح تنحذف هالمباراة وأماكن قطعها. النتائج السابقة بتضل بالسجل.',
    limit:
      'وصلتوا لآخر الحركات المسموحة بهالجلسة. احفظوا النتيجة إذا خلصت المباراة، أو احذفوا الجلسة وبلّشوا من جديد.',
  },
  en: {
    device: 'Names, avatars, pawns and the die roll are saved on this device.',
    discardNote:
      'This match and its pawn positions will be removed. Earlier results stay in history.',
    limit:
      "This session has reached its move limit. Save a completed game's result or discard the session to start again.",
  },
  nl: {
    device: 'Namen, avatars, pionnen en de worp staan op dit apparaat.',
    discardNote:
      'Dit spel en de plaats van de pionnen worden verwijderd. Eerdere uitslagen blijven in de geschiedenis.',
    limit:
      'Dit spel heeft het maximale aantal zetten bereikt. Bewaar de uitslag als het uit is, of verwijder het en begin opnieuw.',
  },
  de: {
    device: 'Namen, Avatare, Figuren und der Wurf sind auf diesem Gerät gespeichert.',
    discardNote:
      'Dieses Spiel und die Plätze der Figuren werden gelöscht. Frühere Ergebnisse bleiben im Verlauf.',
    limit:
      'Dieses Spiel hat die Höchstzahl an Zügen erreicht. Speichert das Ergebnis, wenn es zu Ende ist, oder verwerft es und fangt neu an.',
  },
  fr: {
    device: 'Les noms, les avatars, les pions et le lancer sont enregistrés sur cet appareil.',
    discardNote:
      'Cette partie et la place de ses pions seront supprimées. Les anciens résultats restent dans l’historique.',
    limit:
      'Cette partie a atteint la limite de coups. Gardez le résultat si elle est finie, ou supprimez-la pour recommencer.',
  },
};
