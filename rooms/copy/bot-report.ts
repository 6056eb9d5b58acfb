/*
 * Holds the texts, in five languages, of the dialog in which a player reports a computer player's
 * bad move. English sets the keys, and the record type makes each other language supply them.
 * Callers pick a language and then a key; nothing is filled in or counted.
 */
import type { Locale } from '@/contracts/locales';

/**
 * `intro` promises that only what the computer player could see is sent. If the report ever holds
 * more, this text has to change in all five languages.
 */
const en = {
  menu: 'Bad move?',
  title: 'Which computer player got it wrong?',
  intro:
    'Pick the player. We send its last move, with only what it could see, to make it play better.',
  sent: 'Sent — thank you!',
  already: 'That move was already reported.',
  none: "That player hasn't moved yet.",
  failed: "That didn't go through. Try again.",
  close: 'Close',
};

/**
 * A missing or unknown key fails to compile. The copy test also wants the keys in the English
 * order, a space before ? ! : ; in French, and no Latin comma, question mark or semicolon in
 * Arabic.
 */
export const botReportCopy: Record<Locale, Record<keyof typeof en, string>> = {
  ar: {
    menu: 'الكمبيوتر لعب غلط؟',
    title: 'أي لاعب كمبيوتر غلط؟',
    intro: 'اختاروا اللاعب. منبعت آخر لعبة إله مع اللي كان شايفه بس، ليصير يلعب أحسن.',
    sent: 'وصلت — شكرًا!',
    already: 'هاللعبة انبعتت من قبل.',
    none: 'هاللاعب لسا ما لعب.',
    failed: 'ما وصلت. جرّبوا مرة تانية.',
    close: 'سكّر',
  },
  en,
  nl: {
    menu: 'Slechte zet?',
    title: 'Welke computerspeler zat ernaast?',
    intro:
      'Kies de speler. We sturen de laatste zet op, met alleen wat hij kon zien, zodat hij beter leert spelen.',
    sent: 'Verstuurd — bedankt!',
    already: 'Die zet was al gemeld.',
    none: 'Die speler heeft nog niets gedaan.',
    failed: 'Dat kwam niet aan. Probeer het opnieuw.',
    close: 'Sluiten',
  },
  de: {
    menu: 'Schlechter Zug?',
    title: 'Welcher Computerspieler lag daneben?',
    intro:
      'Wähle den Spieler. Wir schicken seinen letzten Zug, nur mit dem, was er sehen konnte, damit er besser spielt.',
    sent: 'Geschickt — danke!',
    already: 'Der Zug wurde schon gemeldet.',
    none: 'Der Spieler war noch nicht dran.',
    failed: 'Das kam nicht an. Versuch es noch einmal.',
    close: 'Schließen',
  },
  fr: {
    menu: 'Mauvais coup ?',
    title: 'Quel joueur ordinateur s’est trompé ?',
    intro:
      'Choisis le joueur. On envoie son dernier coup, avec seulement ce qu’il pouvait voir, pour qu’il joue mieux.',
    sent: 'Envoyé — merci !',
    already: 'Ce coup a déjà été signalé.',
    none: 'Ce joueur n’a pas encore joué.',
    failed: 'Ce n’est pas passé. Réessaie.',
    close: 'Fermer',
  },
};
