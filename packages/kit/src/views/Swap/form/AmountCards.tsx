/*
 * Draws the paying and the receiving amount of a swap with the flip button between them, and keeps
 * both in step with the current quote. An amount in the swap state is a value with an isInput
 * mark, which is true for what was typed and false for what an offer filled in. After typing on
 * one side, useFillInOffered writes the quote's answer on the other. The mark then tells which
 * side may be cleared when the quote is gone.
 */
import { useEffect, useEffectEvent, useId } from 'react'
import { useIntl } from 'react-intl'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { IconButton, SizableText, Stack, YStack } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { findPaymentProblem } from '@kit/components/AmountInput/findPaymentProblem'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import {
  findCoinToWrap,
  useSwapActions,
  useSwapFromTokenAmountAtom,
  useSwapIsReviewedAtom,
  useSwapQuoteCurrentSelectAtom,
  useSwapQuoteFetchingAtom,
  useSwapSelectedToTokenBalanceAtom,
  useSwapSelectToTokenAtom,
  useSwapToTokenAmountAtom,
  useSwapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType, ESwapQuoteKind, ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapToken } from '@shared/types/swapToken'
import { useIsQuoteDue } from '../hooks/useIsQuoteDue'
import { usePayAmount } from './usePayAmount'
import { useTokenTrigger } from './useTokenTrigger'

/**
 * Without a price there is no worth, and undefined is returned instead of a zero. An empty amount
 * counts as 0. A price of 2 and an amount of 1.5 give 3, formatted in the currency that is set.
 */
function useWorth(token: SwapToken | undefined, amount: string) {
  const currency = useCurrencySymbol()
  if (!token?.price) return undefined
  const worth = toDecimal(token.price).times(toDecimal(amount || '0'))
  return { value: numberFormat(worth.toFixed(), { formatter: 'value', formatterOptions: { currency } }) }
}

/** What an offer brings for the amount that was typed stands on the other side. */
function useFillInOffered() {
  const [quote] = useSwapQuoteCurrentSelectAtom()
  const [from, setFrom] = useSwapFromTokenAmountAtom()
  const [to, setTo] = useSwapToTokenAmountAtom()
  // An effect event sees the latest amounts without being a dependency. The effect that calls it
  // therefore runs when the quote changes and not on each keystroke.
  const clear = useEffectEvent(() => {
    // Nobody offers that any more.
    const nothing = { value: '', isInput: false }
    // At most one side is cleared, the receiving one first. A typed amount has isInput true and
    // stays, so the user's own entry outlives the quote.
    if (to.value && !to.isInput) setTo(nothing)
    else if (from.value && !from.isInput) setFrom(nothing)
  })
  const fillIn = useEffectEvent(() => {
    // A buy quote starts from the amount to receive, so it is matched with the receiving side and
    // fills the paying side. Other quotes, and a missing one, go the opposite way.
    const isBuy = quote?.kind === ESwapQuoteKind.BUY
    // The order in both rows is: the offered amount, the amount it was offered for, the typed
    // side's value, the value shown on the side to fill, and the setter of that side.
    const [value, offeredFor, typed, shown, fill] = isBuy
      ? [quote.fromAmount, quote.toAmount, to.value, from.value, setFrom]
      : [quote?.toAmount, quote?.fromAmount, from.value, to.value, setTo]
    // A quote can be older than the entry: one for 10 must not fill in its result once the field
    // says 12. The comparison is by number, so 1.0 and 1 are equal. A value that is shown already
    // isn't written again.
    const isOfTyped = toDecimal(offeredFor).eq(toDecimal(typed))
    if (value && value !== shown && isOfTyped) fill({ value, isInput: false })
  })
  // When the quote is gone, this clears the offered side, and fillIn has no value to write, so the
  // two effects don't work against each other.
  useEffect(() => {
    if (!quote) clear()
  }, [quote])
  // Who types an amount and comes back to it finds the same offer.
  useEffect(() => fillIn(), [quote, from.value, to.value])
}

const Title = ({ id, title }: { id: string; title: string }) => (
  <SizableText id={id} size="$bodyMdMedium" color="$textSubdued" px="$1">
    {title}
  </SizableText>
)

/** What is paid and what comes for it. */
export function AmountCards({ isLoading, isModalPage }: { isLoading: boolean; isModalPage: boolean }) {
  const { formatMessage } = useIntl()
  const actions = useSwapActions()
  const pay = usePayAmount()
  const [toToken] = useSwapSelectToTokenAtom()
  const [, setFromAmount] = useSwapFromTokenAmountAtom()
  const [toAmount, setToAmount] = useSwapToTokenAmountAtom()
  const [toBalance] = useSwapSelectedToTokenBalanceAtom()
  const [type] = useSwapTypeSwitchAtom()
  const [isFetching] = useSwapQuoteFetchingAtom()
  const [isReviewed] = useSwapIsReviewedAtom()
  // The hook has to be the left operand: to the right of the ||, it would be skipped while
  // isFetching is true, and React needs it on each render.
  const isAsking = useIsQuoteDue() || isFetching
  const [, setNotification] = useInAppNotificationAtom()
  // Only this one field changes and the rest of the shared state is kept. Focus on the paying
  // field sets it, blur takes it back.
  const showShares = (swapPercentageInputStageShowForNative: boolean) =>
    void setNotification((state) => ({ ...state, swapPercentageInputStageShowForNative }))
  useFillInOffered()

  // Each id links a title to the token trigger of its card through aria-labelledby.
  const [payId, receiveId] = [useId(), useId()]
  const payTitle = formatMessage({ id: ETranslations.swap_page_pay })
  const receiveTitle = formatMessage({ id: ETranslations.swap_page_receive })
  const common = { isLoading, isModalPage }
  const payTrigger = useTokenTrigger({ type: ESwapDirectionType.FROM, token: pay.token, ...common })
  const receiveTrigger = useTokenTrigger({ type: ESwapDirectionType.TO, token: toToken, ...common })
  const isLimit = type === ESwapTabSwitchType.LIMIT
  // Makes the receiving side the typed one. The paying side is emptied and marked as not typed,
  // ready for the amount that a quote brings.
  const changeReceived = (value: string) => {
    setToAmount({ value, isInput: true })
    // What was paid for the amount before.
    setFromAmount({ value: '', isInput: false })
  }
  const write = (id?: ETranslations) => id && formatMessage({ id })
  const problem = findPaymentProblem({
    amount: pay.value,
    decimals: pay.token?.decimals,
    // An order that has gone out took its part of the balance.
    balance: isReviewed ? undefined : pay.balance,
  })
  // The hint about wrapping replaces the plain message only if the balance is exactly zero. With
  // 0.1 of the token and 0.5 to pay, the message about the insufficient balance stays.
  const isShort = problem === ETranslations.swap_page_button_insufficient_balance
  // Whoever has coins only doesn't know what the order lacks.
  const coin = isShort && toDecimal(pay.balance).isZero() ? findCoinToWrap(type, pay.token) : undefined
  const hasTyped = toDecimal(pay.value).gt(0)
  const paid = useWorth(pay.token, pay.value)
  const received = useWorth(toToken, toAmount.value)
  // There is something to pay but nothing on the receiving side yet. While a quote is awaited,
  // that side shows as loading; after that it has a dash in place of the 0, and its worth is left
  // out.
  const isUnanswered = hasTyped && !toAmount.value
  // Only a limit order lets the receiving amount be typed, so only then is it checked. The check
  // gets no balance, because that side isn't paid from.
  return (
    <YStack gap="$2">
      <Title id={payId} title={payTitle} />
      <AmountInput
        value={pay.value}
        onChange={pay.change}
        decimals={pay.token?.decimals}
        problem={
          coin
            ? formatMessage(
                { id: ETranslations.limit_needs_wrapped },
                { coin: coin.symbol, wrapped: pay.token?.symbol },
              )
            : write(problem)
        }
        inputProps={{
          'aria-label': payTitle,
          // The paying field shows as loading only while a quote is awaited for a typed receiving
          // amount above 0 and the field itself is still empty.
          onFocus: () => showShares(true),
          loading: isAsking && toAmount.isInput && toDecimal(toAmount.value).gt(0) && !pay.value,
        }}
        onBlur={() => showShares(false)}
        valueProps={paid}
        tokenSelectorTriggerProps={{ ...payTrigger, 'aria-labelledby': payId }}
        balanceProps={{ value: pay.balance, onPress: () => pay.selectShare(100) }}
        enableMaxAmount
      />
      <Stack alignItems="center" my="$-1">
        <IconButton
          icon="SwitchVerOutline"
          title={formatMessage({ id: ETranslations.swap_page_flip })}
          variant="secondary"
          onPress={() => actions.current.alternationToken()}
        />
      </Stack>
      <Title id={receiveId} title={receiveTitle} />
      <AmountInput
        value={toAmount.value}
        onChange={changeReceived}
        decimals={toToken?.decimals}
        problem={
          isLimit
            ? write(findPaymentProblem({ amount: toAmount.value, decimals: toToken?.decimals }))
            : undefined
        }
        inputProps={{
          'aria-label': receiveTitle,
          readonly: !isLimit,
          loading: isAsking && isUnanswered,
          // Without an offer, nobody knows.
          placeholder: isUnanswered ? '–' : '0',
        }}
        valueProps={isUnanswered && !isAsking ? undefined : received}
        tokenSelectorTriggerProps={{ ...receiveTrigger, 'aria-labelledby': receiveId }}
        balanceProps={{ value: toBalance }}
      />
    </YStack>
  )
}
