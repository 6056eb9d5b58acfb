/*
 * Holds the texts of the address search in five languages: labels, progress, messages and the
 * credits of the data sources. The English object doubles as the type that the other translations
 * must satisfy, so a missing or misspelt key stops the type check. Four keys, `none`, `error`,
 * `limited` and `review`, equal the message values that `PlaceSearcher` puts in its state, which
 * allows a text to be looked up directly by that value.
 */
import type { Locale } from '@/contracts/locales';

/**
 * Declared without `as const`, so that `typeof en` has plain `string` fields; with literal types,
 * the translations couldn't be assigned to it. Renaming one of the four message keys also means
 * changing `SearchMessage` in the searcher. The credits pair up with the result of `creditsFor`:
 * `osm` has the same name there, while `attribution` is the text for `pdok`.
 */
const en = {
  query: 'Search for an address',
  search: 'Search',
  searching: 'Searching…',
  scope:
    'Search any address in the world: street, number and city. Or choose the place on the map.',
  none: 'No matching address. Try the street and city, or place the pin on the map.',
  error: 'Search isn’t available right now. Type the address yourself or place the pin on the map.',
  limited: 'Too many requests. Wait a minute and try again.',
  review: 'Check the house number and pin before confirming.',
  coordinates: 'Coordinates',
  osm: 'Address data: © OpenStreetMap contributors via Photon (komoot)',
  attribution: 'Dutch addresses: PDOK / Kadaster',
};

/**
 * Typed by `Locale`, so a language added there fails the type check until its block exists here.
 * There is no fallback to English at run time.
 */
export const searchCopy: Record<Locale, typeof en> = {
  ar: {
    query: 'البحث عن عنوان',
    search: 'بحث',
    searching: 'عم ندوّر…',
    scope: 'أي عنوان بالعالم: الشارع والرقم والمدينة. أو الدبوس عالخريطة.',
    none: 'ما لقينا هالعنوان. يمكن بيطلع بالشارع والمدينة، أو بدبوس عالخريطة.',
    error: 'البحث مو شغّال هلّق. منكتب العنوان أو منحط الدبوس عالخريطة، وبيمشي الحال.',
    limited: 'طلبات كتيرة ورا بعض. منجرّب بعد دقيقة.',
    review: 'رقم البيت صح؟ والدبوس بمحلّه؟',
    coordinates: 'الإحداثيات',
    osm: 'بيانات العناوين: © مساهمو OpenStreetMap عبر Photon (komoot)',
    attribution: 'عناوين هولندا: PDOK / Kadaster',
  },
  en,
  nl: {
    query: 'Zoek een adres',
    search: 'Zoeken',
    searching: 'Zoeken…',
    scope: 'Zoek elk adres ter wereld: straat, nummer en stad. Of kies de plek op de kaart.',
    none: 'Geen adres gevonden. Probeer straat en stad, of zet de speld op de kaart.',
    error: 'Zoeken lukt nu niet. Typ het adres zelf of zet de speld op de kaart.',
    limited: 'Te veel zoekopdrachten. Wacht een minuut en probeer het opnieuw.',
    review: 'Klopt het huisnummer, en staat de speld goed?',
    coordinates: 'Coördinaten',
    osm: 'Adresgegevens: © OpenStreetMap-bijdragers via Photon (komoot)',
    attribution: 'Nederlandse adressen: PDOK / Kadaster',
  },
  de: {
    query: 'Adresse suchen',
    search: 'Suchen',
    searching: 'Suche läuft …',
    scope:
      'Du findest Adressen auf der ganzen Welt: Straße, Nummer und Stadt. Oder wähle den Ort auf der Karte.',
    none: 'Keine passende Adresse. Versuch es mit Straße und Stadt oder setz den Pin auf die Karte.',
    error:
      'Die Suche geht gerade nicht. Schreib die Adresse selbst oder setz den Pin auf die Karte.',
    limited: 'Zu viele Anfragen. Warte eine Minute und versuch es noch einmal.',
    review: 'Stimmt die Hausnummer, und sitzt der Pin richtig?',
    coordinates: 'Koordinaten',
    osm: 'Adressdaten: © OpenStreetMap-Mitwirkende über Photon (komoot)',
    attribution: 'Niederländische Adressen: PDOK / Kadaster',
  },
  fr: {
    query: 'Chercher une adresse',
    search: 'Chercher',
    searching: 'Recherche…',
    scope:
      'Cherche n’importe quelle adresse du monde : rue, numéro et ville. Ou choisis le lieu sur la carte.',
    none: 'Aucune adresse trouvée. Essaie la rue et la ville, ou place le repère sur la carte.',
    error:
      'La recherche est indisponible. Écris l’adresse toi-même ou place le repère sur la carte.',
    limited: 'Trop de demandes. Attends une minute et réessaie.',
    review: 'Le numéro est bon ? Et le repère, au bon endroit ?',
    coordinates: 'Coordonnées',
    osm: 'Données d’adresses : © les contributeurs d’OpenStreetMap via Photon (komoot)',
    attribution: 'Adresses néerlandaises : PDOK / Kadaster',
  },
};
