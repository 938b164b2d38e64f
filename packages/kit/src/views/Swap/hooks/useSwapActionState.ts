import { useNetInfo } from '@components/index'
import { useSettingsAtom } from '@background/states/atoms'
import {
  useSwapFromTokenAmountAtom,
  useSwapNetworksAtom,
  useSwapQuoteApproveAllowanceUnLimitAtom,
  useSwapQuoteCurrentSelectAtom,
  useSwapQuoteErrorAtom,
  useSwapSelectedFromTokenBalanceAtom,
  useSwapSelectFromTokenAtom,
  useSwapSelectToTokenAtom,
  useSwapShouldRefreshQuoteAtom,
  useSwapToAnotherAccountAddressAtom,
  useSwapToTokenAmountAtom,
  useSwapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { ESwapDirectionType, ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { useSwapQuoteLoading } from './quoteStates'
import { useSwapAddressInfo } from './useSwapAddressInfo'

export type SwapActionState = {
  label: { id: ETranslations; values?: Record<string, string> }
  /** Nothing: the button only says what is missing. */
  action?: 'review' | 'refresh'
  isLoading?: boolean
  approveUnLimit: boolean
}

const {
  swap_page_button_select_token,
  swap_page_button_enter_amount,
  swap_page_button_no_address,
  swap_page_button_add_recipient,
  swap_page_button_insufficient_balance,
  swap_page_button_fetching_quotes,
  swap_page_button_refresh_quotes,
  swap_page_button_no_offers,
  feedback_you_are_offline,
  global_review_order,
} = ETranslations

/** What the form's button does, or what it still needs. */
export function useSwapActionState(): SwapActionState {
  const [fromToken] = useSwapSelectFromTokenAtom()
  const [toToken] = useSwapSelectToTokenAtom()
  const [{ value: fromAmount }] = useSwapFromTokenAmountAtom()
  const [{ value: toAmount }] = useSwapToTokenAmountAtom()
  const [balance] = useSwapSelectedFromTokenBalanceAtom()
  const [type] = useSwapTypeSwitchAtom()
  const [quote] = useSwapQuoteCurrentSelectAtom()
  const [error] = useSwapQuoteErrorAtom()
  const [isAged] = useSwapShouldRefreshQuoteAtom()
  const [networks] = useSwapNetworksAtom()
  const [recipient] = useSwapToAnotherAccountAddressAtom()
  const [{ swapToAnotherAccountSwitchOn }] = useSettingsAtom()
  const [approveUnLimit] = useSwapQuoteApproveAllowanceUnLimitAtom()
  const isLoading = useSwapQuoteLoading()
  const { isInternetReachable } = useNetInfo()
  const payer = useSwapAddressInfo(ESwapDirectionType.FROM)
  const receiver = useSwapAddressInfo(ESwapDirectionType.TO)

  const say = (
    id: ETranslations,
    more: Omit<Partial<SwapActionState>, 'label'> & { network?: string } = {},
  ) => {
    const { network, ...others } = more
    return { label: { id, ...(network && { values: { network } }) }, approveUnLimit, ...others }
  }
  const nameNetwork = (id?: string) => networks.find(({ networkId }) => networkId === id)?.name ?? ''
  const isAbove = (text: string) => toDecimal(text).gt(0)
  const isLimit = type === ESwapTabSwitchType.LIMIT
  const isUnclear = fromAmount !== '' && findAmountProblem(fromAmount, fromToken?.decimals) !== undefined

  if (!fromToken || !toToken) return say(swap_page_button_select_token)
  if (isUnclear || !(isAbove(fromAmount) || (isLimit && isAbove(toAmount)))) {
    return say(swap_page_button_enter_amount)
  }
  if (payer.accountInfo?.ready && !payer.address) {
    return say(swap_page_button_no_address, { network: nameNetwork(fromToken.networkId) })
  }
  if (balance !== undefined && toDecimal(fromAmount).gt(toDecimal(balance))) {
    return say(swap_page_button_insufficient_balance)
  }
  if (isInternetReachable === false) return say(feedback_you_are_offline)
  if (swapToAnotherAccountSwitchOn && !recipient.address) return say(swap_page_button_add_recipient)
  if (receiver.accountInfo?.ready && !receiver.address) {
    return say(swap_page_button_no_address, { network: nameNetwork(toToken.networkId) })
  }
  if (isAged || error !== undefined) return say(swap_page_button_refresh_quotes, { action: 'refresh' })
  // What is shown must belong to what is typed now.
  const isOfAmount = quote && (isLimit || toDecimal(quote.fromAmount).eq(toDecimal(fromAmount)))
  if (isOfAmount) return say(global_review_order, { action: 'review' })
  return isLoading || quote
    ? say(swap_page_button_fetching_quotes, { isLoading: true })
    : say(swap_page_button_no_offers)
}
