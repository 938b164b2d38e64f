import type { JsonRpcProvider } from 'ethers'
import { EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import { readIndexPage } from './findTransactions'
import { readRecipient } from './readRecipient'

const searched = 1000

/**
 * Whether `from` has sent coins or tokens to `to`, by what it signed: any contract can log that it paid somebody.
 * Unknown when its history is too long or the node keeps none.
 */
export const readInteraction = async ({
  node,
  from,
  to,
}: {
  node: JsonRpcProvider
  from: string
  to: string
}): Promise<EServerInteractedStatus> => {
  const page = await readIndexPage({ node, address: from, size: searched }).catch(() => undefined)
  const hasSent = page?.txs.some((tx) => {
    // A contract that is called isn't paid: coins that go along are swapped, say, and what is sent there is lost.
    const paid = tx.input === '0x' ? tx.to?.toLowerCase() : undefined
    return tx.from.toLowerCase() === from && [paid, readRecipient(tx.input)].includes(to)
  })
  if (hasSent) return EServerInteractedStatus.TRUE
  return page?.lastPage ? EServerInteractedStatus.FALSE : EServerInteractedStatus.UNKNOWN
}
