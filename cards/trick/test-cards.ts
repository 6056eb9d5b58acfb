import { type PlayingCard, SUITS } from './cards';

/** "h10 s2": the ten of hearts and the two of spades. */
export const cards = (text: string): PlayingCard[] =>
  text.split(' ').map((id) => ({
    suit: SUITS.find((suit) => suit[0] === id[0])!,
    rank: Number(id.slice(1)),
  }));

export const card = (id: string): PlayingCard => cards(id)[0];

export const pick = <Item>(list: readonly Item[], random: () => number): Item =>
  list[Math.floor(random() * list.length)];
