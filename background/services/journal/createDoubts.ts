import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

const patienceMs = getTimeDurationMs({ minute: 5 })

/**
 * The nodes behind one address don't all learn of a block at once, and one may be minutes behind another. So what
 * looks wrong counts only once it has looked so at every look for a while.
 */
export function createDoubts(now: () => number) {
  const sinceById = new Map<string, number>()
  return {
    has: (id: string): boolean => sinceById.has(id),
    check({ id, isDoubtful, isProven }: { id: string; isDoubtful: boolean; isProven: boolean }): boolean {
      // After the clock was set back, a doubt would last for as long as the clock had been ahead.
      const since = Math.min(sinceById.get(id) ?? now(), now())
      if (isDoubtful && !isProven && now() - since < patienceMs) {
        sinceById.set(id, since)
        return false
      }
      sinceById.delete(id)
      return isDoubtful
    },
  }
}
