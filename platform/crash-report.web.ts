/** A browser logs errors only in its console. */
export const keepCrashReportsQuiet = (): void => undefined;
