/*
 * Holds the Dutch proverbs as rows of prompt, answer and three wrong endings, ready for `read` to
 * convert.
 */
import type { ProverbRow } from './en';

/**
 * "zonneschijn" has 11 letters, the most the test accepts for an answer. It, "duurkoop" and
 * "nergens" exceed six, which leaves 12 short answers. The four endings of a row must still differ
 * after `chainWord`, not just as they are written here.
 */
export const nl: readonly ProverbRow[] = [
  ['De appel valt niet ver van de ____', 'boom', 'fiets', 'appelmoes', 'buren'],
  ['Oost west, thuis ____', 'best', 'wifi', 'pantoffels', 'is de koffie klaar'],
  ['Blaffende honden bijten ____', 'niet', 'later', 'zachtjes', 'in de bank'],
  ['Vele handen maken licht ____', 'werk', 'uit', 'lawaai', 'aan'],
  ['Als de kat van huis is, dansen de muizen op ____', 'tafel', 'kantoor', 'salsa', 'sokken'],
  ['De pot verwijt de ketel dat hij zwart ____', 'ziet', 'rijdt', 'werkt', 'draagt'],
  ['Eén zwaluw maakt nog geen ____', 'zomer', 'vakantie', 'omelet', 'barbecue'],
  ['Hoge bomen vangen veel ____', 'wind', 'katten', 'vliegers', 'voetballen'],
  ['Oefening baart ____', 'kunst', 'zorgen', 'honger', 'spierpijn'],
  ['De morgenstond heeft goud in de ____', 'mond', 'koffie', 'wekker', 'pyjama'],
  ['Beter een goede buur dan een verre ____', 'vriend', 'neef', 'parkeerplek', 'snackbar'],
  ['Spreken is zilver, zwijgen is ____', 'goud', 'brons', 'verdacht', 'onmogelijk'],
  ['Na regen komt ____', 'zonneschijn', 'modder', 'meer regen', 'de bus'],
  ['Goedkoop is ____', 'duurkoop', 'lekker', 'uitverkocht', 'ook goed'],
  ['Zoals het klokje thuis tikt, tikt het ____', 'nergens', 'te hard', 'zachter', 'altijd achter'],
];
