/*
 * Holds the German proverbs as plain rows, which `read` in `proverbs.ts` turns into prompts with
 * an answer and choices.
 */
import type { ProverbRow } from './en';

/**
 * The second entry of a row is taken as the answer, so the endings must not be reordered here.
 * "Meister", with seven letters, is the one answer over the six that the test counts as short,
 * which is why it expects 14 of 15.
 */
export const de: readonly ProverbRow[] = [
  ['Der Apfel fällt nicht weit vom ____', 'Stamm', 'Pferd', 'Kuchen', 'Obstregal'],
  ['Morgenstund hat Gold im ____', 'Mund', 'Bett', 'Kaffee', 'Müsli'],
  ['Viele Köche verderben den ____', 'Brei', 'Abend', 'Abwasch', 'Appetit'],
  ['Übung macht den ____', 'Meister', 'Unterschied', 'Lärm', 'Muskelkater'],
  ['Lügen haben kurze ____', 'Beine', 'Haare', 'Pausen', 'Passwörter'],
  ['Wer zuletzt lacht, lacht am ____', 'besten', 'lautesten', 'Montag', 'Telefon'],
  ['Hunde, die bellen, beißen ____', 'nicht', 'später', 'höflich', 'ins Sofa'],
  ['Aller Anfang ist ____', 'schwer', 'leicht', 'Kaffee', 'ein Montag'],
  ['Reden ist Silber, Schweigen ist ____', 'Gold', 'Bronze', 'verdächtig', 'unmöglich'],
  ['Wer rastet, der ____', 'rostet', 'parkt', 'schnarcht', 'hat Urlaub'],
  ['Stille Wasser sind ____', 'tief', 'nass', 'langweilig', 'ohne Kohlensäure'],
  ['Der frühe Vogel fängt den ____', 'Wurm', 'Bus', 'Schnupfen', 'Parkplatz'],
  ['Kleider machen ____', 'Leute', 'Falten', 'Wäsche', 'den Schrank voll'],
  ['Liebe geht durch den ____', 'Magen', 'Garten', 'Gruppenchat', 'Zoll'],
  ['Scherben bringen ____', 'Glück', 'Ärger', 'Pflaster', 'neue Teller'],
];
