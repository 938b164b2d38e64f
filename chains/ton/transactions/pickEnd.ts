import { KelvraLocalError } from '@shared/errors'

/** In seconds: time enough to get into a block, and soon over if it doesn't. */
const longest = 300

/**
 * When a payment that is signed now runs out. The wallet's own payments always have their full time, however long they
 * were looked at. A site may want a shorter one; some sites count in milliseconds.
 */
export function pickEnd({ wanted, now }: { wanted?: number; now: number }): number {
  const latest = now + longest
  if (wanted === undefined) return latest
  const end = String(wanted).length > 10 ? Math.floor(wanted / 1000) : wanted
  if (end <= now) throw new KelvraLocalError('Transaction has expired')
  return Math.min(end, latest)
}
