import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EProtocolOfExchange, EWrappedType } from '@shared/enums/swap'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { WrappedInfo } from '@shared/types/wrappedInfo'
import type { SwapOrder } from './SwapOrder'

/** The approval that the order needs; "0" takes an old one back, and is never unlimited. */
export function buildApproveInfo(
  { quote, address, isUnlimitedApproval }: SwapOrder,
  amount: string,
): ApproveInfo {
  const { fromTokenInfo: token, allowanceResult } = quote
  return {
    owner: address,
    spender: allowanceResult?.allowanceTarget ?? '',
    amount,
    isMax: isUnlimitedApproval && Number(amount) !== 0,
    tokenInfo: {
      ...token,
      isNative: Boolean(token.isNative),
      address: token.contractAddress,
      name: token.name || token.symbol,
    },
    swapApproveRes: quote,
  }
}

/** What is approved: exactly what the review names. */
export const getApprovedAmount = ({ quote }: SwapOrder): string =>
  quote.allowanceResult?.amount ?? quote.fromAmount ?? ''

/** All approvals that have to go out before the swap. */
export function listApprovals(order: SwapOrder): ApproveInfo[] {
  const { allowanceResult } = order.quote
  if (!allowanceResult) return []
  const amounts = [...(allowanceResult.shouldResetApprove ? ['0'] : []), getApprovedAmount(order)]
  return amounts.map((amount) => buildApproveInfo(order, amount))
}

export function buildWrappedInfo({ quote, address }: SwapOrder): WrappedInfo {
  const { fromTokenInfo, toTokenInfo, fromAmount = '' } = quote
  const isDeposit = Boolean(fromTokenInfo.isNative)
  return {
    from: address,
    type: isDeposit ? EWrappedType.DEPOSIT : EWrappedType.WITHDRAW,
    contract: (isDeposit ? toTokenInfo : fromTokenInfo).contractAddress,
    amount: fromAmount,
  }
}

/** What the wallet's history and the confirmation tell of the swap. */
export function buildSwapInfo(order: SwapOrder, built?: SwapBuildResult): SwapTxInfo {
  const { quote, accountId, networkId, address, receivingAddress, receivingAccountId = '' } = order
  const result = built?.result ?? quote
  return {
    protocol: quote.protocol ?? EProtocolOfExchange.SWAP,
    sender: {
      amount: quote.fromAmount ?? '',
      token: quote.fromTokenInfo,
      accountInfo: { accountId, networkId },
    },
    receiver: {
      amount: result.toAmount ?? quote.toAmount ?? '',
      token: quote.toTokenInfo,
      accountInfo: { accountId: receivingAccountId, networkId: quote.toTokenInfo.networkId },
    },
    accountAddress: address,
    receivingAddress,
    ...(built && { builtAt: Date.now() }),
    swapBuildResData: built ?? { result: { ...quote }, orderId: quote.quoteId ?? '' },
  }
}

/** What the server built in the wallet's form: a transaction, or a payment to the provider. */
export async function describeBuiltTx(
  { quote: { fromTokenInfo: token }, accountId, networkId, address: from }: SwapOrder,
  buildResult: SwapBuildResult,
): Promise<{ encodedTx?: unknown; transfersInfo?: TransferInfo[] }> {
  const { deposit } = buildResult
  if (deposit) {
    const tokenInfo = { ...token, address: token.contractAddress }
    // Whatever else a server writes there could have another token paid than the one that is shown.
    const { to, amount, memo } = deposit
    // Each chain reads only one of these, and without it the provider can't tell whose payment it is.
    const texts = { memo, note: memo, paymentId: memo, opReturn: memo }
    return { transfersInfo: [{ from, tokenInfo, to, isOrdered: true, amount, ...texts }] }
  }
  const { serviceSwap } = backgroundApiProxy
  return { encodedTx: await serviceSwap.buildSwapEncodedTx({ accountId, networkId, buildResult }) }
}
