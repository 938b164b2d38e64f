import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'

/** Before a confirmation that waits for it. Nothing while nobody can tell. */
export const askInTime = <Answer>(ask: () => Promise<Answer>): Promise<Answer | void> =>
  Promise.race([ask().catch(() => undefined), wait(getTimeDurationMs({ seconds: 3 }))])
