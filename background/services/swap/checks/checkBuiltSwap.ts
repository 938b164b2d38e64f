import type { BackgroundApi } from '@background/api/BackgroundApi'
import { readQuantity } from '@chains/base/numbers/readQuantity'
import type { VaultBase } from '@chains/base/VaultBase'
import { vaultFactory } from '@chains/vaultFactory'
import { KelvraError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { checkIsKnownContract } from '../../approval/knownContracts'
import { buildSwapEncodedTx } from '../buildSwapEncodedTx'
import { comparePoints, compareSide, refuseUnread } from './comparePoints'
import type { BuiltSwapCheck } from './comparePoints'
import { countByContracts } from './countByContracts'
import { countLeast } from './countLeast'
import { paysOtherwise } from './paysOtherwise'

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

const refuseGift = ({ providerName: provider }: SwapQuoteResult['info']): never => {
  throw new KelvraError({ key: ETranslations.swap_built_brings_nothing, info: { provider } })
}

const refuseOther = ({ providerName: provider }: SwapQuoteResult['info']): never => {
  throw new KelvraError({ key: ETranslations.swap_built_not_ordered, info: { provider } })
}

/**
 * The address that gets a mere payment. On one network, a swap brings what it brings by itself: only a provider that has an
 * order for it, and named no contract, may pay out later.
 */
async function findPayee({
  vault,
  encodedTx,
  quote: { fromTokenInfo, toTokenInfo, callTarget, info },
  buildResult: { deposit, swftOrder, changellyOrder },
}: {
  vault: VaultBase
  encodedTx: unknown
  quote: SwapQuoteResult
  buildResult: SwapBuildResult
}): Promise<string | undefined> {
  const payee = deposit?.to ?? (await vault.findOnlyPayee(encodedTx).catch(() => undefined))
  const isPaidOut = !callTarget && Boolean(deposit ?? swftOrder ?? changellyOrder)
  if (payee === undefined || isPaidOut || fromTokenInfo.networkId !== toTokenInfo.networkId) return payee
  return refuseGift(info)
}

/**
 * Holds what the server built against what the user reviewed: contract, paid token and amount, received token, least
 * amount and recipient. Nobody can tell from a bridge's deposit or call what it will bring.
 */
export async function checkBuiltSwap({
  backgroundApi,
  quote: reviewed,
  buildResult,
  accountId,
  receivingAddress,
  slippage,
}: ReviewedSwap & { backgroundApi: BackgroundApi; buildResult: SwapBuildResult }): Promise<BuiltSwapCheck> {
  const { result, tx, deposit, OKXTxObject } = buildResult
  const { serviceAccount, serviceNetwork } = backgroundApi
  const quote = await countByContracts(reviewed)
  const { fromTokenInfo, toTokenInfo, fromAmount, callTarget, info } = quote
  const { networkId } = fromTokenInfo
  const { symbol: coinSymbol, decimals: coinDecimals } = await serviceNetwork.getNetwork({ networkId })
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const encodedTx = deposit ? undefined : await buildSwapEncodedTx({ accountId, networkId, buildResult })
  const payee = await findPayee({ vault, encodedTx, quote, buildResult })
  const coins = typeof tx === 'object' ? readCoins(tx.value) : undefined
  const taken = deposit
    ? { token: fromTokenInfo.contractAddress, amount: deposit.amount }
    : coins !== undefined && { token: '', amount: writeAmount({ units: coins, decimals: coinDecimals }) }
  if (fromAmount && taken && paysOtherwise({ quote, ...taken })) refuseOther(info)

  const fold = (text: string) => vault.normalizeAddress(foldEvmCase({ networkId, text }))
  const checkPaid = (paid: { builtToken: string; builtUnits: bigint }) =>
    compareSide({
      what: ETranslations.global_pay,
      token: fromTokenInfo,
      units: parseAmount({ amount: fromAmount ?? '', decimals: fromTokenInfo.decimals }),
      coinSymbol,
      ...paid,
    })
  const compareContract = async (reviewedTarget: string, target: string) => ({
    what: ETranslations.global_contract,
    reviewed: await fold(reviewedTarget),
    built: await fold(target),
  })
  /** Nobody can tell what it brings, but by now the provider may promise less than at the review. */
  const refuse = async (points: Parameters<typeof comparePoints>[0] = []): Promise<BuiltSwapCheck> => {
    const { symbol } = toTokenInfo
    const [agreed = '', promised = ''] = quote.minToAmount
      ? [quote.minToAmount, result.minToAmount || result.toAmount]
      : [quote.toAmount, result.toAmount]
    const least = toDecimal(agreed).times(quote.minToAmount ? 1 : 1 - slippage / 100)
    const received = {
      what: ETranslations.transaction_receive,
      reviewed: writeTokenAmount({ amount: agreed, symbol }),
      built: writeTokenAmount({ amount: promised, symbol }),
      isSame: !toDecimal(promised).lt(least),
    }
    const target = deposit?.to ?? readFields(OKXTxObject ?? tx).to
    const contract =
      callTarget && typeof target === 'string' ? [await compareContract(callTarget, target)] : []
    // One warning says it all: of two on nearly every swap, nobody would read either.
    const isHidden = !deposit && (await vault.hidesSwapWork(encodedTx))
    const ofCall = isHidden ? ETranslations.swap_built_unchecked : undefined
    const text = payee === undefined ? ofCall : ETranslations.swap_built_pays_address
    const unread = refuseUnread(info.providerName, text)
    const { warnings } = comparePoints([...contract, ...points, received])
    return { ...unread, warnings: [...warnings, ...unread.warnings], payee }
  }
  if (deposit) {
    const builtUnits = parseAmount({ amount: deposit.amount, decimals: fromTokenInfo.decimals })
    return refuse([checkPaid({ builtToken: fromTokenInfo.contractAddress, builtUnits })])
  }

  const isOnOneNetwork = networkId === toTokenInfo.networkId
  const call =
    isOnOneNetwork && typeof tx === 'object'
      ? await vault.readSwapCall(encodedTx).catch(() => undefined)
      : undefined
  if (!call || !fromAmount) {
    if (!fromAmount || !coins) return refuse()
    if (!fromTokenInfo.contractAddress) return refuse([checkPaid({ builtToken: '', builtUnits: coins })])
    // A user who sells a token was told of no coins beside it.
    const sold = writeTokenAmount({ amount: fromAmount, symbol: fromTokenInfo.symbol })
    const fee = writeTokenAmount({
      amount: writeAmount({ units: coins, decimals: coinDecimals }),
      symbol: coinSymbol,
    })
    return refuse([{ what: ETranslations.global_pay, reviewed: sold, built: `${sold} + ${fee}` }])
  }

  if (call.kept === 'all') return refuseGift(info)
  const ownAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
  const [reviewedRecipient, builtRecipient, own] = await Promise.all(
    [receivingAddress, call.recipient ?? ownAddress, ownAddress].map(fold),
  )
  // No provider needs a stranger to get what was bought.
  if (![reviewedRecipient, own].includes(builtRecipient)) refuseOther(info)
  const isTaking = call.kept && call.toToken && call.toToken === toTokenInfo.contractAddress.toLowerCase()
  const check = comparePoints([
    ...(callTarget ? [await compareContract(callTarget, call.target)] : []),
    checkPaid({ builtToken: call.fromToken, builtUnits: call.paid }),
    {
      ...compareSide({
        what: ETranslations.transaction_receive,
        token: toTokenInfo,
        units: countLeast({ quote, slippage }),
        builtToken: call.toToken,
        builtUnits: call.leastReceived,
        coinSymbol,
      }),
      text: isTaking ? ETranslations.swap_built_token_takes : undefined,
    },
    {
      what: ETranslations.global_recipient,
      reviewed: reviewedRecipient,
      built: builtRecipient,
    },
  ])
  // The user has reviewed no contract.
  if (!callTarget) {
    const unread = await refuse()
    return { ...unread, warnings: [...check.warnings, ...unread.warnings] }
  }
  // A token that is traded, such as the wrapped coin, was chosen by the user.
  const isTraded = [call.fromToken, call.toToken].includes(call.target)
  const called = { backgroundApi, networkId, address: call.target }
  if (call.isTried || isTraded || (await checkIsKnownContract(called))) return check
  // A function's name proves nothing.
  const { warnings } = refuseUnread(info.providerName)
  return { isAsReviewed: false, warnings: [...check.warnings, ...warnings] }
}
