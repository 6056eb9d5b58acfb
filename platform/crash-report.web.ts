/** A browser writes nothing down beside the console. */
export const keepCrashReportsQuiet = (): void => undefined;
