/*
 * Holds the English wording of the privacy, terms and imprint pages as plain data, with no logic
 * of its own. servePages picks a document by its page name and hands it to legalText, which prints
 * the lead and then a section for each block. Within a section the order is fixed as heading,
 * paragraphs, table, items and after, whatever order the keys are written in here. A test measures
 * the other languages against this object, so a paragraph, row, item or id that is added or
 * removed here has to change in those files too.
 */
import type { LegalCopy } from './legal-pages';

/**
 * Names in braces are replaced only in paragraphs and after; in a lead, heading, table cell or
 * item they would be printed with their braces. The closing text of the delete block splits into
 * the sentence, the word contact and an empty rest, and the middle part becomes the contact, or
 * unnamed.contact if none is set. A name that servePages does not know would yield undefined. The
 * single updated line appears under all three documents, so it covers a change to any of them.
 * Periods and limits, such as 400 days or 50 messages, are mere text: editing them changes no
 * behaviour.
 */
export const en: LegalCopy = {
  updated: 'Last changed on 31 December 2026',
  nav: {
    privacy: 'Privacy',
    terms: 'Terms',
    imprint: 'Imprint',
    deleteAccount: 'Delete account',
  },
  unnamed: {
    publisher: 'This service is run privately, by whoever gave you its address.',
    contact: 'Ask whoever gave you the address of this service.',
  },
  privacy: {
    title: 'Privacy',
    lead: 'Lumora keeps what an evening together needs, and sells none of it. There is no advertising and nobody tracks you.',
    blocks: [
      {
        heading: 'What the service keeps',
        table: {
          head: ['What', 'Why', 'Who sees it'],
          rows: [
            [
              'Your email address, and your password in a form that cannot be read back, or the number that Google knows you by',
              'So that you can sign in',
              'Nobody else',
            ],
            [
              'The name and face of your account',
              'So that others recognise you',
              'Your guests, hosts and friends',
            ],
            [
              'Gatherings: name, time, city, address and the way to the door',
              'For the invitation',
              'Everybody with the link; the address, only those who are coming',
            ],
            [
              'Replies, and what people bring, with its photos',
              'For planning the evening',
              'Everybody with the link',
            ],
            [
              'The results of your games, with the players’ names',
              'So that you find them on a new phone',
              'You; a result on an evening’s board, also everybody who came',
            ],
            [
              'Online tables: names, faces, questions, moves and answers',
              'For the game, and for new questions at the evening’s next table; deleted at most ten days after the evening or the last visit',
              'The players at the table',
            ],
            [
              'The questions that your phone has already shown at online tables',
              'So that you get new ones next time; deleted half a year after the last game of that kind',
              'Nobody',
            ],
            [
              'Challenges: names, faces and answers',
              'For the game; deleted about two months after the last answer',
              'The two players',
            ],
            [
              'A game that you suggest, and the name you want to be thanked by',
              'To make the game',
              'Those who make Lumora',
            ],
          ],
        },
      },
      {
        id: 'levels',
        heading: 'Levels and friends',
        paragraphs: [
          'With an account, the service counts the evenings you were at and the games you finished. People you have spent an evening with see your name, your face, your level and your XP for the week. You can hide from their board at any time.',
        ],
      },
      {
        id: 'online',
        heading: 'Online rooms',
        paragraphs: [
          'The guests of an online gathering see what you say there, when you were last in the room, which of the evening’s games you are playing, and the time zone of your phone. Only the last 50 things said are kept.',
        ],
      },
      {
        id: 'night',
        heading: 'After the evening',
        paragraphs: [
          'The invitation, the replies and the results stay so that you can look back. They go when the host deletes the gathering or the account.',
        ],
      },
      {
        heading: 'What stays on your phone',
        paragraphs: [
          'Games on one phone, their settings and your saved places stay there. The phone also keeps the name, time and town of your gatherings, so that it can tell you if a host deletes one. Only when you are signed in does the result of a finished game go to your account, with the players’ names. What you type to search for a place goes, without your name, to the Dutch address register (PDOK) and to Photon (komoot), which searches OpenStreetMap; the service remembers the answer for a day.',
          'The app keeps a random number by which the service recognises your device, so that you find your replies again and get new questions at online tables. The same number is in a cookie, which expires 400 days after your last visit at the latest.',
          'Even while you are not using the app, your phone asks the service whether a game has started, once every quarter of an hour at most. It does so only during an evening that you said you would come to, and only if the app may show you notifications.',
          'So that nobody guesses passwords or floods the service, it remembers for a while, in its working memory, which network address a request came from. It never writes that down.',
        ],
      },
      {
        id: 'delete',
        heading: 'Deleting your account',
        paragraphs: [
          'You can delete your account in the app, in its settings. This goes with it, at once:',
        ],
        items: [
          'your sign-in, your name and your face,',
          'the gatherings that you host,',
          'your replies to others, what you promised to bring, and your photos,',
          'the questions kept for the phone on which you delete your account,',
          'your results, levels and badges.',
        ],
        after:
          'All of it is gone from the service’s backup a day later at most. The name and face you played with stay in other players’ results and on the boards of other people’s gatherings. They also stay at online tables and in challenges, but only until these are deleted. A game that you suggested stays, too, with the name, if you gave one. Questions, or a reply without an account that should go? {contact}',
      },
    ],
  },
  terms: {
    title: 'Terms',
    lead: 'Lumora is for good evenings. These few rules keep them good.',
    blocks: [
      {
        heading: 'Your account',
        paragraphs: [
          'You need one to host, and to keep your level. Keep your password to yourself: whoever has it can do what you can do.',
        ],
      },
      {
        heading: 'What you write and show',
        paragraphs: ['It stays yours. Please leave out:'],
        items: [
          'what hurts or threatens others,',
          'photos and addresses of people who do not want that,',
          'anything that the law forbids.',
        ],
        after: 'Gatherings and accounts that are used for such things can be removed.',
      },
      {
        id: 'levels',
        heading: 'XP, levels and badges',
        paragraphs: ['They are for fun. They cannot be bought, sold or exchanged for money.'],
      },
      {
        heading: 'No promises',
        paragraphs: [
          'The service is offered as it is. It may pause or change, and it is no place for the only copy of something important. The rights that the law gives you remain.',
        ],
      },
    ],
  },
  imprint: {
    title: 'Imprint',
    lead: 'Who offers this service.',
    blocks: [
      { heading: 'Publisher', paragraphs: ['{publisher}'] },
      { heading: 'Contact', paragraphs: ['{contact}'] },
      {
        heading: 'Sources',
        paragraphs: [
          'Dutch addresses: PDOK / Kadaster. All others: © OpenStreetMap contributors (openstreetmap.org/copyright), via Photon (komoot).',
          'Some icons and emblems are drawn after Fluent Emoji, © Microsoft Corporation, under the {licence} licence.',
        ],
      },
    ],
  },
};
