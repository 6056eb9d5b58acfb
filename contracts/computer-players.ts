export const PERSONAS = ['teaser', 'calm', 'proud', 'funny'] as const;
export type Persona = (typeof PERSONAS)[number];

export type ComputerPlayer = {
  /**
   * One name in Arabic script and one in Latin letters: the table's language decides which one is
   * shown.
   */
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

/**
 * The computer players that the service seats. Each chats at the table in the manner of its
 * persona.
 */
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
