import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

/** What was on its way when an account went would bring it back: for a while its key is known as removed. */
export function createRemovedKeys() {
  const removedAt = new Map<string, number>()
  return {
    add: (keys: readonly string[]): void => {
      for (const key of keys) removedAt.set(key, Date.now())
    },
    has: (key: string): boolean =>
      Math.abs(Date.now() - (removedAt.get(key) ?? 0)) < getTimeDurationMs({ seconds: 30 }),
  }
}
