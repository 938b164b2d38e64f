export type PromiseErrorTracker = (error: unknown) => void

/** Errors of promises that nobody handles. One tracker gets them: a new one replaces the last. */
export type PromiseErrors = { track: (tracker: PromiseErrorTracker) => void }
