import { JsonRPCResponseError, KelvraError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { wait } from '@shared/helpers/timingHelpers'
import { checkIsMissing } from './checkIsMissing'

const pauseMs = 2000
const mostRetries = 10

/** By these numbers nodes also say that they don't have it yet. */
const notYetCodes: unknown[] = [-32_000, -32_602]

function checkIsNotYet(error: unknown): boolean {
  const answer = error instanceof JsonRPCResponseError ? error.data : undefined
  const problem = isPlainObject(answer) ? answer.error : undefined
  return isPlainObject(problem) && notYetCodes.includes(problem.code)
}

/** Gives a transaction as the node tells it, once it has succeeded. One that fails is waited for until the end. */
export async function waitPendingTransaction<
  Found extends { effects?: { status: { status: string } } | null },
>(fetchTx: () => Promise<Found>): Promise<Found> {
  for (let tries = 1; ; tries += 1) {
    const found = await fetchTx().catch((error: unknown) => {
      if (!checkIsMissing(error) && !checkIsNotYet(error)) throw error
    })
    if (found?.effects?.status.status === 'success') return found
    if (tries > mostRetries) throw new KelvraError('transaction timeout')
    await wait(pauseMs)
  }
}
