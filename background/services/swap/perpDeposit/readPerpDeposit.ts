/*
 * Derives a pending deposit record from a payment without storing or sending anything. Swap
 * details, when present, decide alone; otherwise the payment's transfers are searched for dollars
 * sent to the deposit address. Undefined means that nothing is deposited.
 */
import BigNumber from 'bignumber.js'
import { USDC_TOKEN_INFO } from '@shared/constants/perps'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import { isPerpDepositSwap, isPerpDollarAt } from '@shared/perps/findPerpMove'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'
import type { SwapToken } from '@shared/types/swapToken'

/** The deposit that a payment makes, if it makes one: of dollars themselves, or of what it swaps for them. */
export function readPerpDeposit({
  decodedTx: { txid: fromTxId, accountId: payerId, networkId, actions },
  swapInfo,
}: Pick<AccountHistoryTx, 'decodedTx' | 'swapInfo'>): PerpDepositOrder | undefined {
  const common = { fromTxId, payerId, status: ESwapTxHistoryStatus.PENDING }
  if (swapInfo) {
    const { sender, receiver } = swapInfo
    const { amount, accountInfo } = receiver
    // The amount is what the swap should deliver, while the token is the one paid with. The
    // credited account may differ from the payer.
    return isPerpDepositSwap(swapInfo)
      ? { ...common, amount, token: sender.token, isArbUSDCOrder: false, accountId: accountInfo.accountId }
      : undefined
  }
  // Actions that aren't asset transfers contribute nothing, and one transaction may hold several
  // matching sends.
  const paid = actions
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .filter(({ to, tokenIdOnNetwork: contract }) => isPerpDollarAt(to, { networkId, contract }))
  if (paid.length === 0) return undefined
  const { address: contractAddress, ...dollar } = USDC_TOKEN_INFO
  const pictures = { logoURI: paid[0]?.icon ?? '', networkLogoURI: '' }
  const token: SwapToken = { ...dollar, ...pictures, networkId, contractAddress }
  // Signs are dropped before adding, so parts of -10 and 15 make 25. The early return above
  // guarantees at least one part.
  const amount = BigNumber.sum(...paid.map((part) => toDecimal(part.amount).abs())).toFixed()
  return { ...common, amount, token, isArbUSDCOrder: true, accountId: payerId }
}
