import { toDecimal } from '@shared/numbers/toDecimal'
import { estimateRevocation } from './sendRevocation'
import type { Revocation } from './readRevocation'

/** What a run sends on one network. */
export type NetworkShare = {
  networkId: string
  count: number
  /** In coins, for all of them. Missing where nobody could tell. */
  fee?: { amount: string; symbol: string }
}

async function estimateOne(revocations: Revocation[]): Promise<NetworkShare['fee']> {
  for (const revocation of revocations) {
    // One that its token refuses says nothing of the others.
    const { fees } = (await estimateRevocation(revocation).catch(() => undefined)) ?? {}
    const symbol = fees?.feeInfos[0]?.feeInfo.common.nativeSymbol
    if (fees && symbol) return { amount: fees.totalNativeForDisplay, symbol }
  }
  return undefined
}

/** Revocations cost about the same, so one of each network is asked about. */
export function estimateRun(revocations: Revocation[]): Promise<NetworkShare[]> {
  const networkIds = [...new Set(revocations.map(({ networkId }) => networkId))]
  return Promise.all(
    networkIds.map(async (networkId) => {
      const own = revocations.filter((revocation) => revocation.networkId === networkId)
      const fee = await estimateOne(own)
      const amount = fee && toDecimal(fee.amount).times(own.length).toFixed()
      return { networkId, count: own.length, ...(fee && amount && { fee: { ...fee, amount } }) }
    }),
  )
}
