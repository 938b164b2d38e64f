/*
 * Picks token allowances out of transaction logs, one entry for an Approval event, in log order
 * and with addresses in lower case.
 */
import type { Log } from 'ethers'
import { isOfNft, parseAssetEvent } from './parseAssetEvent'

export type Approval = { contract: string; owner: string; spender: string; amount: bigint }

/** Allowances for tokens that the logs set. */
export const readApprovals = (logs: readonly Log[]): Approval[] =>
  logs.flatMap((log) => {
    // NFT logs are dropped first: their Approval names a token id, not an amount.
    const event = isOfNft(log) ? null : parseAssetEvent(log)
    if (event?.name !== 'Approval') return []
    const { owner, spender, amount } = event.args
    return [
      {
        contract: log.address.toLowerCase(),
        owner: String(owner).toLowerCase(),
        spender: String(spender).toLowerCase(),
        amount,
      },
    ]
  })
