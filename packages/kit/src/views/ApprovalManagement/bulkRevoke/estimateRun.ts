import { checkIsUnanswered } from '@shared/errors/getErrorText'
import { toDecimal } from '@shared/numbers/toDecimal'
import { estimateRevocation } from './sendRevocation'
import type { Revocation } from './readRevocation'

/** What a run sends on one network. */
export type NetworkShare = {
  networkId: string
  count: number
  /** In coins, for all of them. Missing where nobody could tell. */
  fee?: { amount: string; symbol: string }
  /** The fee is missing for want of a connection. */
  isUnanswered?: boolean
}

async function estimateOne(revocations: Revocation[]): Promise<Pick<NetworkShare, 'fee' | 'isUnanswered'>> {
  for (const revocation of revocations) {
    try {
      const { fees } = await estimateRevocation(revocation)
      const symbol = fees?.feeInfos[0]?.feeInfo.common.nativeSymbol
      if (fees && symbol) return { fee: { amount: fees.totalNativeForDisplay, symbol } }
    } catch (error) {
      // The others would wait just as long for nothing. One that its token refuses says nothing of them.
      if (checkIsUnanswered(error)) return { isUnanswered: true }
    }
  }
  return { isUnanswered: false }
}

/** Revocations cost about the same, so one of each network is asked about. */
export function estimateRun(revocations: Revocation[]): Promise<NetworkShare[]> {
  const networkIds = [...new Set(revocations.map(({ networkId }) => networkId))]
  return Promise.all(
    networkIds.map(async (networkId) => {
      const own = revocations.filter((revocation) => revocation.networkId === networkId)
      const { fee, isUnanswered } = await estimateOne(own)
      const amount = toDecimal(fee?.amount).times(own.length).toFixed()
      return { networkId, count: own.length, isUnanswered, fee: fee && { ...fee, amount } }
    }),
  )
}
