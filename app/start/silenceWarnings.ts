/** Libraries warn a lot about each other. Errors are still printed. */
export function silenceWarnings(): void {
  Object.assign(console, { warn: () => undefined })
}
