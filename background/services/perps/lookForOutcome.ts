import { wait } from '@shared/helpers/timingHelpers'

export const outcomePauses = { betweenMs: 2000, patienceMs: 30_000 }

/** An answer got lost: looks again and again for what became of it. Nothing where that can't be found out. */
export async function lookForOutcome<Outcome>(
  look: () => Promise<Outcome | undefined>,
): Promise<Outcome | undefined> {
  const end = performance.now() + outcomePauses.patienceMs
  do {
    const outcome = await look().catch(() => undefined)
    if (outcome !== undefined) return outcome
    await wait(outcomePauses.betweenMs)
  } while (performance.now() < end)
  return undefined
}
