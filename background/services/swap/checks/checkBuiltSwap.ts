import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { ETranslations } from '@shared/locale/ETranslations'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { parseAmount } from '@shared/numbers/parseAmount'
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

/**
 * Holds what the server built against what the user reviewed: contract, paid token and amount, received token, least
 * amount and recipient. Nobody can tell from a bridge's deposit or call what it will bring.
 */
export async function checkBuiltSwap({
  backgroundApi: { serviceAccount, serviceNetwork },
  quote: reviewed,
  buildResult: { tx, deposit },
  accountId,
  receivingAddress,
  slippage,
}: ReviewedSwap & { backgroundApi: BackgroundApi; buildResult: SwapBuildResult }): Promise<BuiltSwapCheck> {
  const quote = await countByContracts(reviewed)
  const { fromTokenInfo, toTokenInfo, fromAmount, callTarget, info } = quote
  const { networkId } = fromTokenInfo
  const { symbol: coinSymbol } = await serviceNetwork.getNetwork({ networkId })
  const checkPaid = (paid: { builtToken: string; builtUnits: bigint }) =>
    compareSide({
      what: ETranslations.global_pay,
      token: fromTokenInfo,
      units: parseAmount({ amount: fromAmount ?? '', decimals: fromTokenInfo.decimals }),
      coinSymbol,
      ...paid,
    })
  const unread = refuseUnread(info.providerName)
  if (deposit) {
    const builtUnits = parseAmount({ amount: deposit.amount, decimals: fromTokenInfo.decimals })
    const { warnings } = comparePoints([checkPaid({ builtToken: fromTokenInfo.contractAddress, builtUnits })])
    return { ...unread, warnings: [...warnings, ...unread.warnings] }
  }

  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const isOnOneNetwork = networkId === toTokenInfo.networkId
  const call =
    isOnOneNetwork && typeof tx === 'object' ? await vault.readSwapCall(tx).catch(() => undefined) : undefined
  if (!call || !callTarget || !fromAmount) return unread

  const ownAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
  const fold = (text: string) => foldEvmCase({ networkId, text })
  return comparePoints([
    { what: ETranslations.global_contract, reviewed: fold(callTarget), built: fold(call.target) },
    checkPaid({ builtToken: call.fromToken, builtUnits: call.paid }),
    compareSide({
      what: ETranslations.global_receive,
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
