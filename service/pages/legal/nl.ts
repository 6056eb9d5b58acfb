/*
 * Provides the Dutch version of the three legal documents, along with the labels and fallback
 * sentences that go with them. servePages reads it once for each page when it registers the routes
 * under /nl, so the finished text is built at the start and reused for later requests. Sentences
 * may be worded and ordered freely, but the blocks, rows, paragraphs and items have to match the
 * English ones in number and order. The placeholders have to stay in the matching string too,
 * because the test looks at them string by string.
 */
import type { LegalCopy } from './legal-pages';

/**
 * A placeholder can be part of a compound: the last source splits into the text before it, the
 * word licence and the ending that starts with a hyphen, so the link reads MIT and the Dutch
 * ending follows directly. In the delete block the paragraph ends in a colon, the items finish its
 * sentence with commas and a final full stop, and after stands below the list; a new last item has
 * to take over the full stop. Blocks without an id get no anchor. The label deleteAccount has no
 * document here, as LEGAL_PAGES lists only privacy, terms and imprint.
 */
export const nl: LegalCopy = {
  updated: 'Laatst gewijzigd op 31 december 2026',
  nav: {
    privacy: 'Privacy',
    terms: 'Voorwaarden',
    imprint: 'Bedrijfsgegevens',
    deleteAccount: 'Account verwijderen',
  },
  unnamed: {
    publisher: 'Deze dienst wordt privé beheerd, door degene die je het adres gaf.',
    contact: 'Vraag het aan degene die je het adres van deze dienst gaf.',
  },
  privacy: {
    title: 'Privacy',
    lead: 'Lumora bewaart wat een avond samen nodig heeft, en verkoopt er niets van. Er is geen reclame en niemand volgt je.',
    blocks: [
      {
        heading: 'Wat de dienst bewaart',
        table: {
          head: ['Wat', 'Waarom', 'Wie het ziet'],
          rows: [
            [
              'Je e-mailadres, en je wachtwoord in een vorm die niet terug te lezen is, of het nummer waaronder Google je kent',
              'Zodat je kunt inloggen',
              'Niemand anders',
            ],
            [
              'De naam en het gezicht van je account',
              'Zodat anderen je herkennen',
              'Je gasten, gastheren en vrienden',
            ],
            [
              'Bijeenkomsten: naam, tijd, stad, adres en de weg naar de deur',
              'Voor de uitnodiging',
              'Iedereen met de link; het adres alleen wie komt',
            ],
            [
              'Antwoorden, en wat mensen meenemen, met foto’s',
              'Om de avond te plannen',
              'Iedereen met de link',
            ],
            [
              'Uitslagen van je spellen, met de namen van de spelers',
              'Zodat je ze op een nieuwe telefoon terugvindt',
              'Jij; een uitslag op het bord van een avond ook wie er was',
            ],
            [
              'Online tafels: namen, gezichten, vragen, zetten en antwoorden',
              'Voor het spel, en voor nieuwe vragen aan de volgende tafel van de avond; uiterlijk tien dagen na de avond of het laatste bezoek verwijderd',
              'De spelers aan de tafel',
            ],
            [
              'De vragen die je telefoon aan online tafels al heeft laten zien',
              'Zodat je de volgende keer nieuwe krijgt; een half jaar na het laatste spel van die soort verwijderd',
              'Niemand',
            ],
            [
              'Duels: namen, gezichten en antwoorden',
              'Voor het spel; zo’n twee maanden na het laatste antwoord verwijderd',
              'De twee spelers',
            ],
            [
              'Een spel dat je voorstelt, en de naam waarmee we je bedanken',
              'Om het spel te maken',
              'De makers van Lumora',
            ],
          ],
        },
      },
      {
        id: 'levels',
        heading: 'Niveaus en vrienden',
        paragraphs: [
          'Met een account telt de dienst de avonden waarop je er was en de spellen die je uitspeelde. Mensen met wie je een avond hebt doorgebracht, zien je naam, je gezicht, je niveau en je XP van de week. Je kunt je altijd op hun bord verbergen.',
        ],
      },
      {
        id: 'online',
        heading: 'Online ruimtes',
        paragraphs: [
          'De gasten van een online bijeenkomst zien de tijdzone van je telefoon, wat je daar zegt, wanneer je er het laatst was en welk spel van de avond je speelt. Alleen de laatste 50 berichten blijven bewaard.',
        ],
      },
      {
        id: 'night',
        heading: 'Na de avond',
        paragraphs: [
          'De uitnodiging, de antwoorden en de uitslagen blijven, zodat je kunt terugkijken. Ze verdwijnen als de gastheer de bijeenkomst of het account verwijdert.',
        ],
      },
      {
        heading: 'Wat op je telefoon blijft',
        paragraphs: [
          'Spellen op één telefoon, hun instellingen en je bewaarde plekken blijven daar. De telefoon bewaart ook naam, tijd en plaats van je avonden, zodat je het hoort als de host er een verwijdert. Alleen als je bent ingelogd, komt de uitslag van een afgelopen spel in je account, met de namen van de spelers. Wat je typt om een plek te zoeken, gaat zonder je naam naar het Nederlandse adressenregister (PDOK) en naar Photon (komoot), dat in OpenStreetMap zoekt; de dienst onthoudt het antwoord een dag.',
          'Aan een willekeurig nummer dat de app bewaart, herkent de dienst je apparaat, zodat je je antwoorden terugvindt en aan online tafels nieuwe vragen krijgt. Hetzelfde nummer staat in een cookie, die uiterlijk 400 dagen na je laatste bezoek verloopt.',
          'Ook als je de app niet gebruikt, vraagt je telefoon de dienst of er een spel is begonnen, hooguit één keer per kwartier. Dat gebeurt alleen tijdens een avond waarvan je hebt gezegd dat je komt, en alleen als de app je meldingen mag sturen.',
          'Om te voorkomen dat iemand wachtwoorden raadt of te veel verzoeken stuurt, onthoudt de dienst een tijdje in zijn werkgeheugen vanaf welk netwerkadres een verzoek kwam. Dat wordt nergens opgeschreven.',
        ],
      },
      {
        id: 'delete',
        heading: 'Je account verwijderen',
        paragraphs: [
          'Je kunt je account in de app verwijderen, bij de instellingen. Meteen verdwijnen:',
        ],
        items: [
          'je inloggegevens, je naam en je gezicht,',
          'de bijeenkomsten die je organiseert,',
          'je antwoorden aan anderen, wat je zou meenemen, en je foto’s,',
          'de vragen die bewaard zijn voor de telefoon waarmee je je account verwijdert,',
          'je uitslagen, niveaus en badges.',
        ],
        after:
          'Uit de reservekopie van de dienst is dat alles uiterlijk een dag later weg. De naam en het gezicht waarmee je speelde, blijven in de uitslagen van andere spelers en op de borden van andermans bijeenkomsten. Ze blijven ook aan online tafels en in duels, maar alleen tot die worden verwijderd. Ook een spel dat je hebt voorgesteld, blijft, met de naam, als je er een opgaf. Vragen, of een antwoord zonder account dat weg moet? {contact}',
      },
    ],
  },
  terms: {
    title: 'Voorwaarden',
    lead: 'Lumora is er voor goede avonden. Deze paar regels houden ze goed.',
    blocks: [
      {
        heading: 'Je account',
        paragraphs: [
          'Je hebt er een nodig om uit te nodigen en om je niveau te houden. Houd je wachtwoord voor jezelf: wie het heeft, kan alles wat jij kunt.',
        ],
      },
      {
        heading: 'Wat je schrijft en laat zien',
        paragraphs: ['Het blijft van jou. Laat dit alsjeblieft weg:'],
        items: [
          'wat anderen kwetst of bedreigt,',
          'foto’s en adressen van mensen die dat niet willen,',
          'alles wat de wet verbiedt.',
        ],
        after: 'Bijeenkomsten en accounts die daarvoor worden gebruikt, kunnen worden verwijderd.',
      },
      {
        id: 'levels',
        heading: 'XP, niveaus en badges',
        paragraphs: [
          'Die zijn voor de lol. Je kunt ze niet kopen, verkopen of voor geld inwisselen.',
        ],
      },
      {
        heading: 'Geen beloften',
        paragraphs: [
          'De dienst wordt aangeboden zoals hij is. Hij kan stilliggen of veranderen, en is geen plek voor het enige exemplaar van iets belangrijks. Rechten die de wet je geeft, blijven.',
        ],
      },
    ],
  },
  imprint: {
    title: 'Bedrijfsgegevens',
    lead: 'Wie deze dienst aanbiedt.',
    blocks: [
      { heading: 'Uitgever', paragraphs: ['{publisher}'] },
      { heading: 'Contact', paragraphs: ['{contact}'] },
      {
        heading: 'Bronnen',
        paragraphs: [
          'Nederlandse adressen: PDOK / Kadaster. Alle andere: © OpenStreetMap-bijdragers (openstreetmap.org/copyright), via Photon (komoot).',
          'Sommige pictogrammen en emblemen zijn getekend naar Fluent Emoji, © Microsoft Corporation, onder de {licence}-licentie.',
        ],
      },
    ],
  },
};
