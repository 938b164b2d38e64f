import { makeTimeoutPromise } from '@background/api/makeTimeoutPromise'
import type { VaultBase } from '@chains/base/VaultBase'
import { KelvraLocalError } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

/** Whether the network has a transaction. Undefined when nobody can tell, or not as soon as the user needs to know. */
export async function askWhetherSent({
  vault,
  txid,
}: {
  vault: VaultBase
  txid: string
}): Promise<boolean | undefined> {
  const ask = makeTimeoutPromise({
    asyncFunc: () => vault.isTransactionKnown({ txid }),
    timeout: getTimeDurationMs({ seconds: 5 }),
    timeoutRejectError: new KelvraLocalError('The network does not answer'),
  })
  return ask(undefined).catch(() => undefined)
}
