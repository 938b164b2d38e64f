/*
 * Gathers the alerts for a swap and writes them to swapAlertsAtom in one go. checkSwapWarning
 * reads both tokens, then looks at payer, receiver and the payer's other address types side by
 * side. These may wait for the background, so afterwards it reads the store again and drops the
 * result if a token has changed. Losses are added last, computed from the selected quote without
 * waiting. A check returns undefined when it has nothing to report, and such results are filtered
 * out before the write.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ESwapAlertActionType, ESwapAlertLevel, ESwapDirectionType } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { groupDigits } from '@shared/numbers/groupDigits'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'
import type { ActiveAccountInfo } from '../accountSelector'
import {
  swapAlertsAtom,
  swapFromTokenAmountAtom,
  swapNetworks,
  swapQuoteCurrentSelectAtom,
  swapSelectedFromTokenBalanceAtom,
  swapSelectFromTokenAtom,
  swapSelectToTokenAtom,
  type SwapAlert,
} from './atoms'
import { sumExtraFees } from './sumExtraFees'

/** Who pays or receives. */
export type SwapAddressInfo = {
  address?: string
  /**
   * The network on which the account was looked up; checkSide reports nothing until it equals the
   * token's.
   */
  networkId?: string
  accountInfo?: ActiveAccountInfo
  activeAccount?: ActiveAccountInfo
}

/** Share of the value, in percent, from which on a loss is warned of. */
const tolerableLoss = 5

const text = (id: ETranslations, values?: Record<string, string>) =>
  appLocale.intl.formatMessage({ id }, values)

/** The account has no address on the token's network yet, and can get one. */
export function checkAddressNeedCreate(
  networks: SwapNetwork[],
  token: SwapToken,
  { accountInfo }: SwapAddressInfo,
  directionType: ESwapDirectionType,
): SwapAlert {
  const accountNetworkId = accountInfo?.network?.id
  // An account opened on all networks has no single one to make an address on, so the token's
  // network is used, as it is when the account names none.
  const isAll = networkHelpers.isAllNetwork({ networkId: accountNetworkId })
  const networkId = isAll || !accountNetworkId ? token.networkId : accountNetworkId
  const walletId = accountInfo?.wallet?.id
  const indexedAccountId = accountInfo?.indexedAccount?.id
  const deriveType = accountInfo?.deriveType
  const isKnown = networkId && walletId && (deriveType || indexedAccountId)
  // The same wallet, account, type and network give the same key, such as evm--1--hd-1-hd-1--0
  // where deriveType is missing. Without enough to identify them, a random key keeps two requests
  // from looking alike.
  const key = isKnown ? [networkId, deriveType, walletId, indexedAccountId].join('-') : String(Math.random())
  const network = networks.find((listed) => listed.networkId === token.networkId)?.name ?? ''
  return {
    icon: 'WalletCryptoOutline',
    title: text(ETranslations.swap_page_no_address, { network }),
    message: text(ETranslations.swap_page_create_to_enable_network),
    alertLevel: ESwapAlertLevel.INFO,
    action: {
      actionType: ESwapAlertActionType.CREATE_ADDRESS,
      actionLabel: text(ETranslations.global_create),
      directionType,
      actionData: { num: 0, key, account: { walletId, indexedAccountId, deriveType, networkId } },
    },
  }
}

export async function checkAccountNetworkNotSupportedAlert({
  addressInfo,
  activeNetworkId,
}: {
  addressInfo?: SwapAddressInfo
  activeNetworkId: string
}): Promise<SwapAlert | undefined> {
  if (!addressInfo) return undefined
  const { wallet, account } = addressInfo.accountInfo ?? {}
  // It only matters whether there is an answer: the message is the same for whatever problem was
  // found.
  const problem = await backgroundApiProxy.serviceAccount.checkAccountNetworkNotSupported({
    walletId: wallet?.id,
    accountId: account?.id,
    activeNetworkId,
  })
  if (!problem) return undefined
  const message = text(ETranslations.swap_page_alert_account_does_not_support_swap)
  return { message, alertLevel: ESwapAlertLevel.ERROR }
}

/** How many percent of the value get lost; nothing where a price isn't known. */
function readValueLoss(quote: SwapQuoteResult) {
  const { fromTokenInfo, toTokenInfo, fromAmount, toAmount } = quote
  const paid = toDecimal(fromAmount).times(toDecimal(fromTokenInfo.price))
  const received = toDecimal(toAmount).times(toDecimal(toTokenInfo.price))
  // Zero on either side ends here, which also keeps the division below from a paid value of zero.
  if (!paid.gt(0) || !received.gt(0)) return undefined
  // Extra fees count as lost on top of the price: paying 1000 for 995 with fees of 60 gives (1000
  // - 995 + 60) / 1000, or 6.5 percent. A gain comes out negative and so stays below the limit.
  return paid.minus(received).plus(sumExtraFees(quote)).div(paid).times(100).toNumber()
}

/** A slippage that was chosen for another swap still holds, and others can take whatever it leaves them. */
function checkSlippage({ toAmount, minToAmount }: SwapQuoteResult): SwapAlert | undefined {
  if (!minToAmount || !toDecimal(toAmount).gt(0)) return undefined
  // Rounded to one decimal before it is compared, so 5.04 becomes 5 and raises no alert. An offer
  // of 1000 that guarantees 510 gives 49.
  const slippage = toDecimal(toAmount).minus(minToAmount).div(toDecimal(toAmount)).times(100).decimalPlaces(1)
  if (!slippage.gt(tolerableLoss)) return undefined
  const title = text(ETranslations.swap_slippage_high, { number: groupDigits(slippage.toFixed()) })
  return { alertLevel: ESwapAlertLevel.WARNING, title }
}

function checkPrice(quote: SwapQuoteResult): SwapAlert | undefined {
  const loss = readValueLoss(quote)
  // A loss of exactly 5 still passes without an alert, as it does in checkSlippage.
  if (loss === undefined || loss <= tolerableLoss) return undefined
  return {
    alertLevel: ESwapAlertLevel.WARNING,
    title: text(ETranslations.swap_page_alert_value_drop_title, { number: groupDigits(loss.toFixed(2)) }),
    message: text(ETranslations.swap_page_alert_value_drop_content),
  }
}

/** What an offer may cost. Both count: behind a small loss, a provider could hide that it may take half of the rest. */
export const listLosses = (quote: SwapQuoteResult | undefined): SwapAlert[] =>
  quote ? [checkPrice(quote), checkSlippage(quote)].filter((alert) => alert !== undefined) : []

/**
 * An amount equal to the balance isn't short: 0.2 is short of 0.1, but not of 0.2.
 */
const isShort = (get: Getter): boolean =>
  toDecimal(get(swapFromTokenAmountAtom()).value).gt(toDecimal(get(swapSelectedFromTokenBalanceAtom())))

/** The home screen adds up what lies on all address types, but a swap pays from one. */
async function checkOtherTypes(
  get: Getter,
  { accountInfo }: SwapAddressInfo,
): Promise<SwapAlert | undefined> {
  const { account, indexedAccount } = accountInfo ?? {}
  const token = get(swapSelectFromTokenAtom())
  const isKnown = get(swapSelectedFromTokenBalanceAtom()) !== undefined
  // The balance is tested for undefined apart from isShort, so that one not known yet isn't taken
  // for one that is too small.
  if (!token?.isNative || !account || !indexedAccount || !isKnown || !isShort(get)) return undefined
  const { networkId } = token
  const { serviceAccount, serviceToken } = backgroundApiProxy
  const { networkAccounts } = await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes({
    networkId,
    indexedAccountId: indexedAccount.id,
    excludeEmptyAccount: true,
  })
  const others = networkAccounts.flatMap(({ account: other }) =>
    other && other.id !== account.id ? [other.id] : [],
  )
  const known = await Promise.all(
    others.map((accountId) => serviceToken.getAccountLocalTokens({ accountId, networkId })),
  )
  // A native balance above zero on a single other type is enough for the hint; it needn't cover
  // what is missing.
  const hasMore = known.some(({ tokenList, tokenListMap }) =>
    tokenList.some(({ $key, isNative }) => isNative && toDecimal(tokenListMap[$key]?.balanceParsed).gt(0)),
  )
  if (!hasMore) return undefined
  return { alertLevel: ESwapAlertLevel.INFO, message: text(ETranslations.swap_page_alert_other_address_type) }
}

async function checkSide(
  get: Getter,
  directionType: ESwapDirectionType,
  token: SwapToken | undefined,
  addressInfo: SwapAddressInfo,
): Promise<SwapAlert | undefined> {
  const { accountInfo, address } = addressInfo
  // The account is looked up for each network anew: until then, nothing is known of its address there.
  if (!token || token.networkId !== addressInfo.networkId) return undefined
  if (!accountInfo?.ready || (!accountInfo.wallet && !accountInfo.account)) return undefined
  const isReceiver = directionType === ESwapDirectionType.TO
  // Somebody else's address was checked where it was typed, and who can't have one needs somebody else.
  if (isReceiver && (address || !accountInfo.indexedAccount)) return undefined
  // A payer is tested for support even with an address, a receiver gets here only without one.
  // Support comes before the missing address, since offering to create one makes no sense where
  // the account can't be used.
  const unsupported = await checkAccountNetworkNotSupportedAlert({
    addressInfo,
    activeNetworkId: token.networkId,
  })
  if (unsupported) return unsupported
  if (address || !accountInfo.indexedAccount) return undefined
  return checkAddressNeedCreate(get(swapNetworks()), token, addressInfo, directionType)
}

/** What the user should know before paying. */
export async function checkSwapWarning(
  get: Getter,
  set: Setter,
  fromAddressInfo: SwapAddressInfo,
  toAddressInfo: SwapAddressInfo,
): Promise<void> {
  const [fromToken, toToken] = [get(swapSelectFromTokenAtom()), get(swapSelectToTokenAtom())]
  // If either checkSide rejects, the whole call rejects before the write and the former alerts
  // stay. A failure of the third check just leaves out its hint.
  const [ofPayer, ofReceiver, ofOtherTypes] = await Promise.all([
    checkSide(get, ESwapDirectionType.FROM, fromToken, fromAddressInfo),
    checkSide(get, ESwapDirectionType.TO, toToken, toAddressInfo),
    // The other warnings don't depend on it.
    checkOtherTypes(get, fromAddressInfo).catch(() => undefined),
  ])
  // Compared by reference, so a token object that was set anew counts as changed even with equal
  // content. The alerts are then left as they were.
  const isOutdated = fromToken !== get(swapSelectFromTokenAtom()) || toToken !== get(swapSelectToTokenAtom())
  if (isOutdated) return
  // An unsupported account on both sides gives two equal alerts, of which one is kept. Two offers
  // to create an address differ in directionType, so both stay.
  const isSame = JSON.stringify(ofPayer) === JSON.stringify(ofReceiver)
  const losses = listLosses(get(swapQuoteCurrentSelectAtom()))
  // The amount may have changed since.
  const ofTypes = isShort(get) ? ofOtherTypes : undefined
  const found = [ofPayer, isSame ? undefined : ofReceiver, ofTypes, ...losses]
  // The list is replaced even when nothing was found, which clears the alerts of an earlier run.
  set(
    swapAlertsAtom(),
    found.filter((alert) => alert !== undefined),
  )
}
