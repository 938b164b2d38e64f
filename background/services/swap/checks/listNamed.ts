import type { VaultBase } from '@chains/base/VaultBase'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { decodeOrder } from '../../send/preparation/decodeOrder'
import type { TokenUnits } from '../../send/preparation/tryOrder'

const mostDecimals = 24
const largestNumber = 2n ** 64n
/** Of what is bought: some providers take their fee from that. */
const mostFee = 0.05

/**
 * All that leaves by a swap, also what only its transaction names: no node can hide that. `isRead` where it does nothing that
 * can't be read.
 */
export async function listNamed({
  vault,
  quote: { fromTokenInfo, toTokenInfo, fromAmount = '', toAmount = '' },
  buildResult: swapBuildResData,
  encodedTx,
  receivingAddress,
  ordered,
  paid,
}: {
  vault: VaultBase
  quote: SwapQuoteResult
  buildResult: SwapBuildResult
  encodedTx: unknown
  receivingAddress: string
  ordered: TokenUnits[]
  /** What a trial has shown, or a call. */
  paid?: TokenUnits[]
}): Promise<{ taken: TokenUnits[]; isRead: boolean }> {
  const { accountId, networkId } = vault
  const bought = toTokenInfo.networkId === networkId ? toTokenInfo.contractAddress : undefined
  const accountInfo = { accountId, networkId }
  const swapInfo = {
    protocol: EProtocolOfExchange.SWAP,
    sender: { token: fromTokenInfo, amount: fromAmount, accountInfo },
    receiver: { token: toTokenInfo, amount: toAmount, accountInfo },
    accountAddress: await vault.getAccountAddress(),
    receivingAddress,
    swapBuildResData,
  }
  const { actions, txDisplay } = await decodeOrder({ vault, unsignedTx: { encodedTx, swapInfo } })
  const isOrder = actions.some(({ assetTransfer }) => assetTransfer?.isInternalSwap)
  const [sold] = ordered
  const sums = new Map<string, bigint>()
  const payments = actions.flatMap(({ assetTransfer, tokenApprove }) => [
    ...(assetTransfer && !assetTransfer.isInternalSwap ? assetTransfer.sends : []),
    ...(tokenApprove ? [{ ...tokenApprove, isNative: false }] : []),
  ])
  for (const { isNative, tokenIdOnNetwork, amount, to } of payments) {
    const token = isNative ? '' : tokenIdOnNetwork
    const isFee = toDecimal(amount).lte(toDecimal(toAmount).times(mostFee))
    if (token === bought && (isFee || to === receivingAddress)) continue
    const known = token ? await vault.getToken(token) : await vault.getNetwork()
    // Of a token that nobody knows, any part is something.
    const units = toDecimal(amount).shiftedBy(known?.decimals ?? mostDecimals)
    // Beside an order, only what it doesn't name.
    const sum = sums.get(token) ?? (isOrder && sold?.token === token ? sold.units : 0n)
    sums.set(token, sum + (units.isFinite() ? BigInt(units.toFixed(0)) : largestNumber))
  }
  const taken = new Map((paid ?? ordered.slice(0, 1)).map(({ token, units }) => [token, units]))
  for (const [token, sum] of sums) if (sum > (taken.get(token) ?? 0n)) taken.set(token, sum)
  return {
    taken: [...taken].map(([token, units]) => ({ token, units })),
    isRead: !txDisplay?.alerts?.length,
  }
}
