import { randomInt } from 'node:crypto'

const lifetimeMs = 10 * 60_000
const mostTries = 5

/** Codes for e-mails. Each is good for one use, and for a few tries: there are only a million. */
export const createCodes = ({ now = Date.now }: { now?: () => number } = {}) => {
  const codes = new Map<string, { code: string; end: number; triesLeft: number }>()
  return {
    /** Replaces an earlier one for the same purpose. */
    create: (purpose: string): string => {
      for (const [known, { end }] of codes) if (end <= now()) codes.delete(known)
      const code = String(randomInt(1_000_000)).padStart(6, '0')
      codes.set(purpose, { code, end: now() + lifetimeMs, triesLeft: mostTries })
      return code
    },
    use: ({ purpose, code }: { purpose: string; code: string }): boolean => {
      const known = codes.get(purpose)
      if (!known || known.end <= now() || known.triesLeft === 0) return false
      known.triesLeft -= 1
      if (known.code !== code) return false
      codes.delete(purpose)
      return true
    },
  }
}
