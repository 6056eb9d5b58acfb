/** Whether a text can be the seed of a shuffle: 32 bytes as lower-case hexadecimal digits. */
export const isSeed = (text: string): boolean => /^[0-9a-f]{64}$/.test(text);

export const newSeed = (uuid: () => string): string => `${uuid()}${uuid()}`.replaceAll('-', '');
