/*
 * Holds the German privacy notice, terms and imprint, with the labels of the menu, as data that
 * the pages of the website are built from. Words in braces, such as `{contact}` and `{publisher}`,
 * are places to fill in and have to stay exactly as they are. The sentences under `unnamed` serve
 * a service whose settings name no publisher or contact, so they have to read well where those
 * places stand.
 */
import type { LegalCopy } from './legal-pages';

/**
 * The cells of each table row follow the order of `head`, so a row needs three. An `id` is the
 * target of links such as `/de/privacy#delete`, so it is not translated; `levels` may occur in
 * both privacy and terms, as these are separate pages. Items continue the sentence before them,
 * hence the commas and the last full stop. Nothing here enforces the periods and limits that the
 * text promises, such as ten days for tables or 50 remarks in a room: whoever changes them in the
 * service has to change them here too, along with `updated`.
 */
export const de: LegalCopy = {
  updated: 'Zuletzt geändert am 31. Dezember 2026',
  nav: {
    privacy: 'Datenschutz',
    terms: 'Bedingungen',
    imprint: 'Impressum',
    deleteAccount: 'Konto löschen',
  },
  unnamed: {
    publisher: 'Diesen Dienst betreibt privat, wer dir seine Adresse gegeben hat.',
    contact: 'Frag, wer dir die Adresse dieses Dienstes gegeben hat.',
  },
  privacy: {
    title: 'Datenschutz',
    lead: 'Lumora speichert, was ein gemeinsamer Abend braucht, und verkauft nichts davon. Es gibt keine Werbung und kein Tracking.',
    blocks: [
      {
        heading: 'Was der Dienst speichert',
        table: {
          head: ['Was', 'Wozu', 'Wer es sieht'],
          rows: [
            [
              'Deine E-Mail-Adresse und dein Passwort in einer Form, die niemand zurücklesen kann, oder die Nummer, unter der Google dich kennt',
              'Damit du dich anmelden kannst',
              'Sonst niemand',
            ],
            [
              'Name und Gesicht deines Kontos',
              'Damit andere dich erkennen',
              'Deine Gäste, Gastgeber und Freunde',
            ],
            [
              'Treffen: Name, Zeit, Stadt, Adresse und der Weg zur Tür',
              'Für die Einladung',
              'Alle mit dem Link; die Adresse nur, wer kommt',
            ],
            [
              'Antworten und was die Leute mitbringen, mit Fotos',
              'Um den Abend zu planen',
              'Alle mit dem Link',
            ],
            [
              'Ergebnisse deiner Spiele, mit den Namen der Spieler',
              'Damit du sie auf einem neuen Handy wiederfindest',
              'Du; ein Ergebnis auf der Tafel eines Abends auch, wer dabei war',
            ],
            [
              'Online-Tische: Namen, Gesichter, Fragen, Züge und Antworten',
              'Für das Spiel und für neue Fragen am nächsten Tisch des Abends; spätestens zehn Tage nach dem Abend oder dem letzten Besuch gelöscht',
              'Die Spieler am Tisch',
            ],
            [
              'Die Fragen, die dein Handy an Online-Tischen schon gezeigt hat',
              'Damit du beim nächsten Mal neue bekommst; ein halbes Jahr nach dem letzten Spiel dieser Art gelöscht',
              'Niemand',
            ],
            [
              'Duelle: Namen, Gesichter und Antworten',
              'Für das Spiel; etwa zwei Monate nach der letzten Antwort gelöscht',
              'Die beiden Spieler',
            ],
            [
              'Ein Spiel, das du vorschlägst, und der Name für unseren Dank',
              'Um das Spiel zu machen',
              'Die Macher von Lumora',
            ],
          ],
        },
      },
      {
        id: 'levels',
        heading: 'Level und Freunde',
        paragraphs: [
          'Mit einem Konto zählt der Dienst die Abende, an denen du dabei warst, und die Spiele, die du beendet hast. Leute, mit denen du einen Abend verbracht hast, sehen deinen Namen, dein Gesicht, dein Level und deine XP der Woche. Du kannst dich jederzeit aus ihrer Liste ausblenden.',
        ],
      },
      {
        id: 'online',
        heading: 'Online-Räume',
        paragraphs: [
          'Die Gäste eines Online-Treffens sehen die Zeitzone deines Handys, was du dort sagst, wann du zuletzt im Raum warst und welches Spiel des Abends du gerade spielst. Nur die letzten 50 Äußerungen bleiben gespeichert.',
        ],
      },
      {
        id: 'night',
        heading: 'Nach dem Abend',
        paragraphs: [
          'Einladung, Antworten und Ergebnisse bleiben, damit du zurückblicken kannst. Sie verschwinden, wenn das Treffen oder das Konto des Gastgebers gelöscht wird.',
        ],
      },
      {
        heading: 'Was auf deinem Handy bleibt',
        paragraphs: [
          'Spiele auf einem Handy, ihre Einstellungen und deine gespeicherten Orte bleiben dort. Das Handy merkt sich auch Name, Zeit und Stadt deiner Treffen, damit es dir sagen kann, wenn der Gastgeber eines löscht. Nur wenn du angemeldet bist, kommt das Ergebnis eines beendeten Spiels in dein Konto, mit den Namen der Spieler. Was du tippst, um einen Ort zu suchen, geht ohne deinen Namen an das niederländische Adressregister (PDOK) und an Photon (komoot), das in OpenStreetMap sucht; der Dienst merkt sich die Antwort einen Tag lang.',
          'An einer Zufallsnummer, die in der App gespeichert ist, erkennt der Dienst dein Gerät, damit du deine Antworten wiederfindest und an Online-Tischen neue Fragen bekommst. Dieselbe Nummer steht in einem Cookie, das spätestens 400 Tage nach deinem letzten Besuch abläuft.',
          'Auch wenn du die App gerade nicht benutzt, fragt dein Handy den Dienst, ob ein Spiel begonnen hat, höchstens einmal in der Viertelstunde. Das geschieht nur während eines Abends, für den du zugesagt hast, und nur, wenn dir die App Mitteilungen zeigen darf.',
          'Damit niemand Passwörter errät oder den Dienst überschwemmt, merkt er sich eine Zeit lang im Arbeitsspeicher, von welcher Netzwerkadresse eine Anfrage kam. Aufgeschrieben wird das nirgends.',
        ],
      },
      {
        id: 'delete',
        heading: 'Dein Konto löschen',
        paragraphs: [
          'Du kannst dein Konto in der App löschen, bei den Einstellungen. Sofort verschwinden:',
        ],
        items: [
          'deine Anmeldung, dein Name und dein Gesicht,',
          'die Treffen, zu denen du einlädst,',
          'deine Antworten an andere, was du mitbringen wolltest, und deine Fotos,',
          'die Fragen, die für das Handy gespeichert sind, mit dem du dein Konto löschst,',
          'deine Ergebnisse, Level und Abzeichen.',
        ],
        after:
          'Aus der Sicherungskopie des Dienstes ist all das spätestens einen Tag später verschwunden. Der Name und das Gesicht, mit denen du gespielt hast, bleiben in den Ergebnissen anderer Spieler und auf den Tafeln fremder Treffen. Sie bleiben auch an Online-Tischen und in Duellen, aber nur, bis diese gelöscht werden. Auch ein Spiel, das du vorgeschlagen hast, bleibt, mit dem Namen, falls du einen angegeben hast. Fragen, oder soll eine Antwort ohne Konto verschwinden? {contact}',
      },
    ],
  },
  terms: {
    title: 'Bedingungen',
    lead: 'Lumora ist für gute Abende da. Diese wenigen Regeln halten sie gut.',
    blocks: [
      {
        heading: 'Dein Konto',
        paragraphs: [
          'Du brauchst eines, um einzuladen und um dein Level zu behalten. Behalte dein Passwort für dich: Wer es hat, kann alles, was du kannst.',
        ],
      },
      {
        heading: 'Was du schreibst und zeigst',
        paragraphs: ['Es bleibt deins. Lass bitte weg:'],
        items: [
          'was andere verletzt oder bedroht,',
          'Fotos und Adressen von Leuten, die das nicht wollen,',
          'alles, was das Gesetz verbietet.',
        ],
        after: 'Treffen und Konten, die dafür benutzt werden, können entfernt werden.',
      },
      {
        id: 'levels',
        heading: 'XP, Level und Abzeichen',
        paragraphs: [
          'Sie sind zum Spaß da. Man kann sie nicht kaufen, verkaufen oder gegen Geld tauschen.',
        ],
      },
      {
        heading: 'Keine Versprechen',
        paragraphs: [
          'Den Dienst gibt es so, wie er ist. Er kann ausfallen oder sich ändern und ist kein Ort für das einzige Exemplar von etwas Wichtigem. Rechte, die dir das Gesetz gibt, bleiben.',
        ],
      },
    ],
  },
  imprint: {
    title: 'Impressum',
    lead: 'Wer diesen Dienst anbietet.',
    blocks: [
      { heading: 'Anbieter', paragraphs: ['{publisher}'] },
      { heading: 'Kontakt', paragraphs: ['{contact}'] },
      {
        heading: 'Quellen',
        paragraphs: [
          'Niederländische Adressen: PDOK / Kadaster. Alle anderen: © OpenStreetMap-Mitwirkende (openstreetmap.org/copyright), über Photon (komoot).',
          'Manche Symbole und Embleme sind nach Fluent Emoji gezeichnet, © Microsoft Corporation, unter der {licence}-Lizenz.',
        ],
      },
    ],
  },
};
