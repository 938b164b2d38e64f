import type { BackgroundApi } from '@background/api/BackgroundApi'
import { readQuantity } from '@chains/base/numbers/readQuantity'
import { vaultFactory } from '@chains/vaultFactory'
import { ETranslations } from '@shared/locale/ETranslations'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { comparePoints, compareSide, refuseUnread } from './comparePoints'
import type { BuiltSwapCheck } from './comparePoints'
import { countByContracts } from './countByContracts'
import { countLeast } from './countLeast'

export type ReviewedSwap = {
  /** As it was reviewed. */
  quote: SwapQuoteResult
  accountId: string
  receivingAddress: string
  /** Percent; counts where the quote names no least amount. */
  slippage: number
}

/** Whatever a call does, it takes the coins that come with it. What is no number can't be sent. */
function readCoins(value: string): bigint {
  try {
    return readQuantity({ name: 'value', value })
  } catch {
    return 0n
  }
}

/**
 * Holds what the server built against what the user reviewed: contract, paid token and amount, received token, least
 * amount and recipient. Nobody can tell from a bridge's deposit or call what it will bring.
 */
export async function checkBuiltSwap({
  backgroundApi: { serviceAccount, serviceNetwork },
  quote: reviewed,
  buildResult: { result, tx, deposit },
  accountId,
  receivingAddress,
  slippage,
}: ReviewedSwap & { backgroundApi: BackgroundApi; buildResult: SwapBuildResult }): Promise<BuiltSwapCheck> {
  const quote = await countByContracts(reviewed)
  const { fromTokenInfo, toTokenInfo, fromAmount, callTarget, info } = quote
  const { networkId } = fromTokenInfo
  const { symbol: coinSymbol, decimals: coinDecimals } = await serviceNetwork.getNetwork({ networkId })
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const isHidden = !deposit && (await vault.hidesSwapWork(tx))
  const checkPaid = (paid: { builtToken: string; builtUnits: bigint }) =>
    compareSide({
      what: ETranslations.global_pay,
      token: fromTokenInfo,
      units: parseAmount({ amount: fromAmount ?? '', decimals: fromTokenInfo.decimals }),
      coinSymbol,
      ...paid,
    })
  /** Nobody can tell what it brings, but by now the provider may promise less than at the review. */
  const refuse = (points: Parameters<typeof comparePoints>[0] = []): BuiltSwapCheck => {
    const { symbol } = toTokenInfo
    const [agreed = '', promised = ''] = quote.minToAmount
      ? [quote.minToAmount, result.minToAmount || result.toAmount]
      : [quote.toAmount, result.toAmount]
    const least = toDecimal(agreed).times(quote.minToAmount ? 1 : 1 - slippage / 100)
    const received = {
      what: ETranslations.transaction_receive,
      reviewed: `${agreed} ${symbol}`,
      built: `${promised} ${symbol}`,
      isSame: !toDecimal(promised).lt(least),
    }
    // One warning says it all: of two on nearly every swap, nobody would read either.
    const unread = refuseUnread(info.providerName, isHidden ? ETranslations.swap_built_unchecked : undefined)
    return { ...unread, warnings: [...comparePoints([...points, received]).warnings, ...unread.warnings] }
  }
  if (deposit) {
    const builtUnits = parseAmount({ amount: deposit.amount, decimals: fromTokenInfo.decimals })
    return refuse([checkPaid({ builtToken: fromTokenInfo.contractAddress, builtUnits })])
  }

  const isOnOneNetwork = networkId === toTokenInfo.networkId
  const call =
    isOnOneNetwork && typeof tx === 'object' ? await vault.readSwapCall(tx).catch(() => undefined) : undefined
  if (!call || !callTarget || !fromAmount) {
    const coins = typeof tx === 'object' ? readCoins(tx.value) : 0n
    if (!fromAmount || coins === 0n) return refuse()
    if (!fromTokenInfo.contractAddress) return refuse([checkPaid({ builtToken: '', builtUnits: coins })])
    // Whoever sells a token was told of no coins.
    const sold = `${fromAmount} ${fromTokenInfo.symbol}`
    const fee = `${writeAmount({ units: coins, decimals: coinDecimals })} ${coinSymbol}`
    return refuse([{ what: ETranslations.global_pay, reviewed: sold, built: `${sold} + ${fee}` }])
  }

  const ownAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
  const fold = (text: string) => foldEvmCase({ networkId, text })
  return comparePoints([
    { what: ETranslations.global_contract, reviewed: fold(callTarget), built: fold(call.target) },
    checkPaid({ builtToken: call.fromToken, builtUnits: call.paid }),
    compareSide({
      what: ETranslations.transaction_receive,
      token: toTokenInfo,
      units: countLeast({ quote, slippage }),
      builtToken: call.toToken,
      builtUnits: call.leastReceived,
      coinSymbol,
    }),
    {
      what: ETranslations.global_recipient,
      reviewed: fold(receivingAddress),
      built: fold(call.recipient ?? ownAddress),
    },
  ])
}
