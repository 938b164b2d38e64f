import { networkHelpers } from '@shared/networks/networkHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** What this device signed so that a contract may move a token. */
export type GivenApproval = {
  tokenAddress: string
  spender: string
  signedAt: number
  /** In the token's smallest unit: as signed, until the chain has told what is left. */
  allowance: string
}

const largest = (2n ** 256n - 1n).toString()

const keyOf = ({ tokenAddress, spender }: GivenApproval) => `${tokenAddress} ${spender}`

function readApprovals({ isLocalCreated, decodedTx }: AccountHistoryTx): GivenApproval[] {
  if (!isLocalCreated || !networkHelpers.isEvmNetwork(decodedTx)) return []
  const signedAt = decodedTx.createdAt ?? 0
  return decodedTx.actions.flatMap(({ tokenApprove, functionCall }) => {
    if (functionCall?.isExplained) {
      // The node was too busy to tell what token it is.
      const [spender = '', units = ''] = (functionCall.args ?? []).map(String)
      if (!/^\d*[1-9]\d*$/.test(units)) return []
      return {
        tokenAddress: functionCall.to.toLowerCase(),
        spender: spender.toLowerCase(),
        signedAt,
        allowance: units,
      }
    }
    if (!tokenApprove || Number(tokenApprove.amount) === 0) return []
    const { tokenIdOnNetwork, spender, amount, decimals, isInfiniteAmount } = tokenApprove
    const units = toDecimal(amount).shiftedBy(decimals)
    if (!isInfiniteAmount && !units.isFinite()) return []
    return {
      tokenAddress: tokenIdOnNetwork.toLowerCase(),
      spender: spender.toLowerCase(),
      signedAt,
      allowance: isInfiniteAmount ? largest : units.toFixed(0),
    }
  })
}

/**
 * Each token and contract once. They outlast the payments by which they were given, and their own revocation: that may
 * fail, and only the chain knows.
 */
export function listGivenApprovals({
  approvals = [],
  txs,
}: {
  approvals?: GivenApproval[]
  txs: AccountHistoryTx[]
}): GivenApproval[] {
  const found = new Map(approvals.map((approval) => [keyOf(approval), approval]))
  for (const given of txs.flatMap(readApprovals)) {
    const known = found.get(keyOf(given))
    if (!known || known.signedAt < given.signedAt) found.set(keyOf(given), given)
  }
  return [...found.values()]
}
