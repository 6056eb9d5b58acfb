type Report = { name: string | null; isFatal: boolean; stack: unknown[] };
type Decorate = (report: Report) => Report;

/**
 * Limits what the phone's own log records of an error to its name and, for a crash, the place in
 * the code.
 */
export function keepCrashReportsQuiet(): void {
  const { default: manager } = require('react-native/Libraries/Core/ExceptionsManager') as {
    default: { unstable_setExceptionDecorator(decorate: Decorate): void };
  };
  manager.unstable_setExceptionDecorator((report) => ({
    ...report,
    message: report.name ?? 'Error',
    originalMessage: null,
    componentStack: null,
    stack: report.isFatal ? report.stack : [],
    extraData: {},
  }));
}
