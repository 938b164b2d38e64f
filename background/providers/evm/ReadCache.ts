import { SiteTurns } from '../SiteTurns'

type Entry = {
  answer: Promise<unknown>
  /** The site in whose queue it still is. */
  queuedFor?: string
  answeredAt?: number
}

/** After an approval, a site reads the new allowance: what a block can change is soon old. */
const maxAgeMs = 1000

/** Kept answers of nodes. Those who ask the same meanwhile share one request. */
export class ReadCache {
  private readonly entries = new Map<string, Entry>()
  private readonly turns = new SiteTurns(32)

  ask({
    origin,
    key,
    isKept,
    read,
  }: {
    /** Of the site that asks. */
    origin: string
    key: string
    /** Also once it has come. */
    isKept: boolean
    read: () => Promise<unknown>
  }): Promise<unknown> {
    this.dropOld()
    const known = this.entries.get(key)
    // In another site's queue it could wait for long.
    if (known && (!known.queuedFor || known.queuedFor === origin)) return known.answer
    const queuedFor = this.turns.areTaken(origin) ? origin : undefined
    const ask = () => {
      entry.queuedFor = undefined
      return read()
    }
    const entry: Entry = { answer: this.turns.run(origin, ask), queuedFor }
    this.entries.set(key, entry)
    const forget = () => {
      if (this.entries.get(key) === entry) this.entries.delete(key)
    }
    entry.answer.then(() => {
      if (isKept) entry.answeredAt = Date.now()
      else forget()
    }, forget)
    return entry.answer
  }

  private dropOld(): void {
    const now = Date.now()
    for (const [key, { answeredAt }] of this.entries) {
      // A clock that was set back must not keep answers alive.
      if (answeredAt !== undefined && Math.abs(now - answeredAt) > maxAgeMs) this.entries.delete(key)
    }
  }
}
