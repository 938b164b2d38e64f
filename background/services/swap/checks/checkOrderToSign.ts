/*
 * Compares an order's domain and message, field by field, with the reviewed quote and the user's
 * own settings. Orders that the fields can't fully describe are refused first, so the comparison
 * works with complete data. Amounts are counted in the tokens' units after countByContracts has
 * settled the decimals, and comparePoints turns the differences into warnings. Nothing is tried
 * out on a node here: the message itself is all there is to judge by.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ESwapQuoteKind } from '@shared/enums/swap'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { SwapOrderToSign } from '@shared/types/swapSignedOrder'
import type { ReviewedSwap } from './checkBuiltSwap'
import { comparePoints, compareSide, refuseUnread } from './comparePoints'
import type { BuiltSwapCheck } from './comparePoints'
import { countByContracts } from './countByContracts'
import { countLeast } from './countLeast'

/** How orders name the native coin, and an owner who receives. */
const nativeCoin = '0xeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeee'
const ownerReceives = `0x${'0'.repeat(40)}`

/** Servers and clocks differ a little. */
const patienceMs = getTimeDurationMs({ minute: 5 })

/**
 * Holds an order that is to be signed against what the user reviewed: once signed, whoever has it may fill it, as long
 * as it is valid.
 */
export async function checkOrderToSign({
  backgroundApi: { serviceAccount, serviceNetwork },
  quote: reviewed,
  order: { domain, message } = reviewed.swapShouldSignedData ?? {},
  accountId,
  receivingAddress,
  slippage,
  expirationTime = 3600,
  limitPartiallyFillable = false,
}: ReviewedSwap & {
  backgroundApi: BackgroundApi
  /** By default that of the quote. */
  order?: Partial<SwapOrderToSign>
  /** How many seconds the user leaves it open. */
  expirationTime?: number
  /**
   * Unless the user allowed partial fills, an order that permits them gets a warning.
   */
  limitPartiallyFillable?: boolean
}): Promise<BuiltSwapCheck> {
  const quote = await countByContracts(reviewed)
  const { fromTokenInfo, toTokenInfo, fromAmount, callTarget, kind, info } = quote
  const { networkId } = fromTokenInfo
  const isOnOneNetwork = networkId === toTokenInfo.networkId
  // Other balances than the tokens' own belong to other contracts.
  const isOfTokens = message?.sellTokenBalance === 'erc20' && message.buyTokenBalance === 'erc20'
  // Every comparison below needs these parts. An order across two networks, or one that draws on
  // or pays into other balances, gets this one refusal instead of a list of differences.
  if (!domain || !message || !callTarget || !fromAmount || !isOnOneNetwork || !isOfTokens) {
    return refuseUnread(info.providerName)
  }

  const [{ symbol: coinSymbol }, ownAddress] = await Promise.all([
    serviceNetwork.getNetwork({ networkId }),
    serviceAccount.getAccountAddressForApi({ accountId, networkId }),
  ])
  const { sellToken, buyToken, sellAmount, feeAmount, buyAmount, validTo, partiallyFillable } = message
  // An order that names no receiver of its own pays its owner, so the account's address takes that
  // place before it is compared with the reviewed recipient.
  const recipient = message.receiver === ownerReceives ? ownAddress : message.receiver
  // In milliseconds, while validTo counts seconds. With the default of 3600 seconds and the five
  // minutes of patience, an order may stay valid for up to 3900 seconds from now.
  const latest = Date.now() + expirationTime * 1000
  const { intl } = appLocale
  const write = (id: ETranslations) => intl.formatMessage({ id })
  // Written times stop at the minute, so the deadline is judged by its numbers through isSame and
  // not by these texts.
  const writeTime = (time: number) => intl.formatDate(time, { dateStyle: 'medium', timeStyle: 'short' })
  // The fee leaves the account on top of sellAmount, so both are added: a fee of a single unit
  // beside the full 1.5 GOLD already counts as a difference. The native coin's placeholder address
  // becomes the empty one that swap tokens use. Addresses are lowered on both sides, as their case
  // may differ between servers. The entries for the deadline and partial fills set isSame
  // themselves, because there a different text can still be within what the user allowed.
  return comparePoints([
    {
      what: ETranslations.global_network,
      reviewed: networkHelpers.getNetworkChainId({ networkId }),
      built: String(domain.chainId),
    },
    {
      what: ETranslations.global_contract,
      reviewed: callTarget.toLowerCase(),
      built: domain.verifyingContract.toLowerCase(),
    },
    compareSide({
      what: ETranslations.global_pay,
      token: fromTokenInfo,
      units: parseAmount({ amount: fromAmount, decimals: fromTokenInfo.decimals }),
      builtToken: sellToken,
      builtUnits: BigInt(sellAmount) + BigInt(feeAmount),
      coinSymbol,
    }),
    compareSide({
      what: ETranslations.transaction_receive,
      token: toTokenInfo,
      units: countLeast({ quote, slippage }),
      builtToken: buyToken.toLowerCase() === nativeCoin ? '' : buyToken,
      builtUnits: BigInt(buyAmount),
      coinSymbol,
    }),
    {
      what: ETranslations.global_recipient,
      reviewed: receivingAddress.toLowerCase(),
      built: recipient.toLowerCase(),
    },
    {
      what: ETranslations.swap_built_valid_until,
      reviewed: writeTime(latest),
      built: writeTime(validTo * 1000),
      isSame: validTo * 1000 <= latest + patienceMs,
    },
    {
      what: ETranslations.perp_trade_order_type,
      reviewed: write(kind === ESwapQuoteKind.BUY ? ETranslations.global_buy : ETranslations.global_sell),
      built: write(message.kind === 'buy' ? ETranslations.global_buy : ETranslations.global_sell),
    },
    {
      what: ETranslations.Limit_info_partial_fill,
      reviewed: '–',
      built: write(ETranslations.Limit_info_partial_fill_enable),
      isSame: !partiallyFillable || limitPartiallyFillable,
    },
  ])
}
