export const PERSONAS = ['teaser', 'calm', 'proud', 'funny'] as const;
export type Persona = (typeof PERSONAS)[number];

export type ComputerPlayer = {
  /** In Arabic script and in Latin letters: the language of a table decides which one shows. */
  names: { ar: string; latin: string };
  persona: Persona;
  gender: 'm' | 'f';
};

const player = (
  persona: Persona,
  gender: 'm' | 'f',
  ar: string,
  latin: string,
): ComputerPlayer => ({ names: { ar, latin }, persona, gender });

/** The computer's players: the service seats them, and at the table each talks in its own way. */
export const COMPUTER_PLAYERS: readonly ComputerPlayer[] = [
  player('teaser', 'm', 'زياد', 'Ziad'),
  player('teaser', 'm', 'رامي', 'Rami'),
  player('teaser', 'f', 'لبنى', 'Lubna'),
  player('calm', 'm', 'سمير', 'Samir'),
  player('calm', 'f', 'سلمى', 'Salma'),
  player('calm', 'f', 'هدى', 'Huda'),
  player('proud', 'm', 'فارس', 'Fares'),
  player('proud', 'm', 'ماجد', 'Majed'),
  player('proud', 'f', 'نادين', 'Nadine'),
  player('funny', 'm', 'كريم', 'Karim'),
  player('funny', 'f', 'فرح', 'Farah'),
  player('funny', 'f', 'دلال', 'Dalal'),
];
