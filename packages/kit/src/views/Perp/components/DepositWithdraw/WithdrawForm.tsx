/*
 * Checks a typed amount against the withdrawable balance, sends the withdrawal and shows what will
 * arrive. The typed text becomes one decimal number, from which the limits, the request and the
 * preview are taken. For cross positions it also shows how the liquidation prices move when the
 * money leaves. A request without a clear answer replaces the form with a notice, while other
 * failures leave it open for another try.
 */
import { BigNumber } from 'bignumber.js'
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePerpsActiveAccountSummaryAtom, usePerpsDepositTokensAtom } from '@background/states/atoms'
import { Alert, Button, SizableText, YStack } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import { useNetwork } from '@kit/hooks/useNetwork'
import { usePerpsActivePositionAtom } from '@kit/states/jotai/contexts/perps'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { MIN_WITHDRAW_AMOUNT, PERPS_NETWORK_ID, USDC_TOKEN_INFO, WITHDRAW_FEE } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { readPerpsFailure } from '@shared/perps/failures'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import { EActionType, withToast } from '../../withToast'
import { formatPrice } from '../OrderInfoPanel/formatPrice'
import { Amount } from '../OrderInfoPanel/PositionRow/Amount'
import { listCrossLiquidations } from './listCrossLiquidations'
import { isPerpsDollar } from './perpsDollar'
import type { DepositWithdrawFormProps } from './SelectedPerpsAccount'
import { SubmitButton } from './SubmitButton'

/** The exchange takes millionths of a dollar. */
const decimals = 6

/**
 * A position may have no liquidation price at all, which is shown as two dashes.
 */
const writePrice = (price: BigNumber | undefined) => (price ? formatPrice(price.toFixed()) : '--')

/** Takes money out of the trading account. It comes to the account's own address. */
export function WithdrawForm({ account, isOnPage = false, onClose }: DepositWithdrawFormProps) {
  const { accountId, accountAddress } = account
  const { formatMessage } = useIntl()
  const [summary] = usePerpsActiveAccountSummaryAtom()
  const [{ activePositions }] = usePerpsActivePositionAtom()
  const [{ tokens }] = usePerpsDepositTokensAtom()
  const { name: network = '', symbol: coin = '' } = useNetwork({ networkId: PERPS_NETWORK_ID }) ?? {}
  const [amount, setAmount] = useState('')
  const [isSending, setIsSending] = useState(false)
  /** Until the page is gone: a second tap would withdraw once more. */
  const isBusy = useRef(false)
  /** No answer came: it may have gone through, so it isn't offered again. */
  const [unknown, setUnknown] = useState<string>()

  // The summary may still belong to the account chosen before, so it counts only if the addresses
  // match; until then the balance is shown as loading and nothing can be sent. Cutting to six
  // places keeps the maximum within the balance: 12.3456789 becomes 12.345678. A negative figure
  // counts as 0.
  const free =
    summary?.accountAddress === accountAddress
      ? BigNumber.max(0, toDecimal(summary.withdrawable)).decimalPlaces(decimals, BigNumber.ROUND_DOWN)
      : undefined
  const typed = toDecimal(amount || 0)
  const { symbol } = USDC_TOKEN_INFO
  const isTooMuch = free !== undefined && typed.gt(free)
  // Zero is left out, so an empty field isn't reported as too small.
  const isTooLittle = typed.gt(0) && typed.lt(MIN_WITHDRAW_AMOUNT)
  const problem = amount ? findAmountProblem(amount, decimals) : undefined
  // decimalPlaces gives null for something that isn't a finite number, which counts as 0 here. An
  // amount of 1.0000001 has seven places and is too fine.
  const isTooFine = (typed.decimalPlaces() ?? 0) > decimals
  const isWatched = accountHelpers.isWatchingAccount({ accountId })
  const isReady =
    free !== undefined && typed.gte(MIN_WITHDRAW_AMOUNT) && !isTooMuch && !problem && !isTooFine && !isWatched

  // The first match wins, from the form of the text to its size, so an amount that breaks several
  // rules gets one message.
  const describeProblem = () => {
    if (problem) return formatMessage({ id: problem })
    if (isTooFine) return formatMessage({ id: ETranslations.send_engine_incorrect_transfer_value })
    if (isTooMuch) return formatMessage({ id: ETranslations.earn_insufficient_balance })
    if (!isTooLittle) return undefined
    return formatMessage(
      { id: ETranslations.perp_withdraw_min_msg },
      { amount: MIN_WITHDRAW_AMOUNT, token: symbol },
    )
  }
  const press = async () => {
    if (!isReady || isBusy.current) return
    // A ref changes at once, whereas isSending is seen only after the next render; a quick second
    // tap would slip in between.
    isBusy.current = true
    setIsSending(true)
    // toFixed writes plain digits, where toString may use an exponent for very small or large
    // numbers.
    const request = { userAccountId: accountId, amount: typed.toFixed(), destination: accountAddress }
    try {
      await withToast({
        asyncFn: () => backgroundApiProxy.serviceHyperliquidExchange.withdraw(request),
        actionType: EActionType.WITHDRAW,
        work: [request],
      })
      // isBusy stays set after a success, so the button does nothing while the page is closing.
      onClose()
    } catch (error) {
      // Other failures were told, and the form can be sent again.
      const failure = readPerpsFailure(error)
      // The lock is released below in this case as well, but the form is no longer drawn once
      // `unknown` is set.
      if (failure?.outcome === 'unknown') setUnknown(failure.notice)
      isBusy.current = false
      setIsSending(false)
    }
  }

  if (unknown !== undefined) {
    return (
      <YStack gap="$5">
        <Alert type="warning" icon="ClockTimeHistoryOutline" title={unknown} />
        <Button size="large" onPress={onClose}>
          {formatMessage({ id: ETranslations.global_done })}
        </Button>
      </YStack>
    )
  }
  // Counts as nothing until it could really be sent, so the list below shows one price per
  // position, and "before → after" only for a valid amount.
  const taken = isReady ? typed : new BigNumber(0)
  // Less money in the account brings the liquidation price closer. For a long of 1 ETH at 3000
  // with 1000 in the account, taking 700 moves it from about 2040.82 to 2755.10.
  const liquidations = summary ? listCrossLiquidations({ positions: activePositions, summary, taken }) : []
  // An amount smaller than the fee would give a negative sum, hence the floor of 0.
  const arrives = BigNumber.max(0, typed.minus(WITHDRAW_FEE)).toFixed()
  return (
    <YStack gap="$4">
      <YStack gap="$2" inert={isSending}>
        <AmountInput
          value={amount}
          onChange={setAmount}
          decimals={decimals}
          error={isWatched}
          problem={isWatched ? undefined : describeProblem()}
          aria-describedby="perp-withdraw-obstacle"
          inputProps={{ 'aria-label': formatMessage({ id: ETranslations.perp_trade_withdraw }) }}
          tokenSelectorTriggerProps={{
            selectedTokenImageUri: tokens[PERPS_NETWORK_ID]?.find(isPerpsDollar)?.logoURI,
            selectedTokenSymbol: symbol,
            selectedToken: { ...USDC_TOKEN_INFO, networkId: PERPS_NETWORK_ID },
          }}
          balanceProps={{
            value: free?.toFixed(),
            loading: free === undefined,
            // `free` is already cut to six places, so the whole balance passes both the limit and
            // the precision test.
            onPress: () => setAmount(free?.toFixed() ?? ''),
          }}
          enableMaxAmount
        />
        {isWatched && (
          <SizableText id="perp-withdraw-obstacle" role="status" size="$bodyMd" color="$textCritical">
            {formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })}
          </SizableText>
        )}
      </YStack>
      <YStack>
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.perp_order_fee })}
          value={`${WITHDRAW_FEE} ${symbol}`}
        />
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.perp_withdraw_arrives })}
          value={writeTokenAmount({ amount: isReady ? arrives : '0', symbol })}
        />
      </YStack>
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.perp_withdraw_time_msg }, { network, coin })}
      </SizableText>
      {free && toDecimal(summary?.crossMaintenanceMarginUsed).gt(0) && (
        <YStack gap="$1">
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id: ETranslations.perp_withdraw_cross_msg })}
          </SizableText>
          {liquidations.map(({ coin: title, before, after }) => (
            <PreSwapInfoItem
              key={title}
              title={title}
              value={
                <Amount size="$bodyMdMedium">
                  {taken.isZero() ? writePrice(before) : `${writePrice(before)} → ${writePrice(after)}`}
                </Amount>
              }
            />
          ))}
        </YStack>
      )}
      <SubmitButton isOnPage={isOnPage} loading={isSending} disabled={!isReady} onPress={press}>
        {formatMessage({
          id: isTooMuch ? ETranslations.earn_insufficient_balance : ETranslations.perp_trade_withdraw,
        })}
      </SubmitButton>
    </YStack>
  )
}
