/**
 * Keeps each suggestion under its request's id, so a repeated request finds the stored row.
 */
export const createTables = `
  CREATE TABLE IF NOT EXISTS suggestion (
    id TEXT PRIMARY KEY,
    record TEXT NOT NULL,
    sent INTEGER NOT NULL
  );
`;
