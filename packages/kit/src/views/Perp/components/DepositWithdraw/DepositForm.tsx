import { BigNumber } from 'bignumber.js'
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { Alert, Empty, SizableText, Skeleton, Stack, YStack } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import { useShareOfBalance } from '@kit/hooks/swap/useShareOfBalance'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { listLosses } from '@kit/states/jotai/contexts/swap'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { USDC_TOKEN_INFO } from '@shared/constants/perps'
import { generateUUID } from '@shared/helpers/generateUUID'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapToken } from '@shared/types/swapToken'
import { isEnoughToArrive, minDeposit } from './depositLimits'
import { DepositTokenPopover } from './DepositTokenPopover'
import { getDepositLabel } from './getDepositLabel'
import { isPerpsDollar } from './perpsDollar'
import type { DepositWithdrawFormProps } from './SelectedPerpsAccount'
import { SubmitButton } from './SubmitButton'
import { useDepositTokens } from './useDepositTokens'
import { useDollarDeposit } from './useDollarDeposit'
import { usePerpBridgeDeposit } from './usePerpBridgeDeposit'
import { usePerpDepositOrder } from './usePerpDepositOrder'

/** Never more than there will be. */
const writeDollars = (amount = '') => {
  const cents = toDecimal(amount).decimalPlaces(2, BigNumber.ROUND_DOWN).toFixed()
  return `${numberFormat(cents, { formatter: 'value' })} ${USDC_TOKEN_INFO.symbol}`
}

/** Brings money from the wallet into the trading account. */
export function DepositForm({ account, isOnPage = false, onClose }: DepositWithdrawFormProps) {
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  const { tokens, token, choose, isLoading, hasFailed, reload } = useDepositTokens(account)
  const [amount, setAmount] = useState('')
  const [typedFor, setTypedFor] = useState(token)
  const [isPickerOpen, setIsPickerOpen] = useState(false)
  const [isSending, setIsSending] = useState(false)
  /** The button itself is off only after the next rendering, and the page is there until it has slid away. */
  const isBusy = useRef(false)
  const [isNotSent, setIsNotSent] = useState(false)
  const card = useRef<View>(null)
  /** What is asked for again is the payment that may be on its way. */
  const step = useRef({ key: '', uuid: '' })

  // Until one is chosen, the most valuable is proposed, and prices move: 50 dollars mustn't become 50 coins.
  if (token && !equalTokenNoCaseSensitive({ token1: token, token2: typedFor })) {
    setTypedFor(token)
    if (typedFor) setAmount('')
  }

  const isDollar = isPerpsDollar(token)
  const problem = amount ? findAmountProblem(amount, token?.decimals) : undefined
  const isAmount = !problem && toDecimal(amount).gt(0)
  const isTooMuch =
    isAmount && token !== undefined && toDecimal(amount).gt(toDecimal(token.balanceParsed ?? 0))
  const bridge = usePerpBridgeDeposit({
    token,
    fromAmount: isAmount && !isTooMuch ? amount : '',
    account,
    isEnabled: !isDollar,
  })
  const depositDollars = useDollarDeposit(account)
  const countShare = useShareOfBalance(token, token?.balanceParsed)
  const { perpDepositOrder } = usePerpDepositOrder({
    accountId: account.accountId,
    indexedAccountId: account.indexedAccountId ?? undefined,
  })

  const quote = bridge.perpDepositQuote?.result
  const least = quote?.minToAmount ?? quote?.toAmount
  const isTooLittle = isDollar
    ? isAmount && !isEnoughToArrive(amount)
    : quote !== undefined && !isEnoughToArrive(least)
  const isWatched = accountHelpers.isWatchingAccount({ accountId: account.accountId })
  const isReady = isAmount && !isTooMuch && !isTooLittle && !isWatched && (isDollar || quote !== undefined)
  const mustAskAgain = bridge.checkRefreshQuote || bridge.refusal !== undefined

  const describeAmountProblem = (): string | undefined => {
    if (isWatched) return undefined
    if (problem) return formatMessage({ id: problem })
    if (isTooMuch) return formatMessage({ id: ETranslations.earn_insufficient_balance })
    return isDollar && isTooLittle
      ? formatMessage({ id: ETranslations.perp_deposit_min_msg }, minDeposit)
      : undefined
  }
  const describeObstacle = (): string | undefined => {
    if (isWatched) return formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })
    if (!isDollar && isTooLittle) {
      return formatMessage({ id: ETranslations.perp_deposit_least_msg }, minDeposit)
    }
    if (bridge.refusal !== undefined) {
      return bridge.refusal || formatMessage({ id: ETranslations.swap_page_button_no_offers })
    }
    return isNotSent ? formatMessage({ id: ETranslations.perp_deposit_not_sent_msg }) : undefined
  }
  const change = (next: string) => {
    setIsNotSent(false)
    setAmount(next)
  }
  const changeToken = (next: SwapToken) => {
    change('')
    void choose(next)
  }
  const press = async () => {
    if (mustAskAgain) {
      await bridge.perpDepositQuoteAction()
      return
    }
    if (!token || !isReady || isBusy.current) return
    isBusy.current = true
    const key = [account.accountId, token.networkId, token.contractAddress, amount].join(' ')
    if (step.current.key !== key) step.current = { key, uuid: generateUUID() }
    const { uuid } = step.current
    setIsSending(true)
    let isSent = false
    await tryWithToast(async () => {
      isSent = await (isDollar ? depositDollars(amount, uuid) : bridge.buildPerpDepositTx(uuid))
    })
    if (isSent) {
      onClose()
      return
    }
    isBusy.current = false
    setIsSending(false)
    setIsNotSent(true)
  }

  if (hasFailed) {
    return (
      <Empty
        icon="ErrorOutline"
        title={formatMessage({ id: ETranslations.global_an_error_occurred })}
        buttonProps={{
          children: formatMessage({ id: ETranslations.global_refresh }),
          onPress: () => void reload(),
        }}
      />
    )
  }
  const text = describeObstacle()
  const worth = isAmount ? toDecimal(token?.price).times(amount) : toDecimal(0)
  return (
    <YStack gap="$4">
      {/* What is on its way to the confirmation can't be changed here any more. */}
      <YStack gap="$2" inert={isSending}>
        <Stack ref={card}>
          <AmountInput
            value={amount}
            onChange={change}
            decimals={token?.decimals}
            error={text !== undefined && !isNotSent}
            problem={describeAmountProblem()}
            aria-describedby="perp-deposit-problem"
            inputProps={{ 'aria-label': formatMessage({ id: ETranslations.perp_trade_deposit }) }}
            valueProps={
              // Without a price, nobody knows.
              worth.isFinite()
                ? {
                    value: numberFormat(worth.toFixed(), {
                      formatter: 'value',
                      formatterOptions: { currency },
                    }),
                  }
                : undefined
            }
            tokenSelectorTriggerProps={{
              loading: isLoading,
              selectedTokenImageUri: token?.logoURI,
              selectedTokenSymbol: token?.symbol ?? '-',
              selectedNetworkImageUri: token?.networkLogoURI,
              selectedToken: token && { ...token, address: token.contractAddress },
              onPress: tokens.length > 1 ? () => setIsPickerOpen(true) : undefined,
            }}
            balanceProps={{
              value: token?.balanceParsed,
              loading: isLoading,
              onPress: () => change(countShare(100) ?? amount),
            }}
            enableMaxAmount
          />
        </Stack>
        <DepositTokenPopover
          isOpen={isPickerOpen}
          onOpenChange={setIsPickerOpen}
          anchor={card}
          tokens={tokens}
          onTokenPress={changeToken}
        />
        {text && (
          <SizableText
            id="perp-deposit-problem"
            role="status"
            size="$bodyMd"
            color={isNotSent ? '$textSubdued' : '$textCritical'}
          >
            {text}
          </SizableText>
        )}
      </YStack>
      {!isDollar && (quote || bridge.perpDepositQuoteLoading) && (
        <YStack>
          <PreSwapInfoItem
            title={formatMessage({ id: ETranslations.swap_page_receive })}
            value={quote ? writeDollars(quote.toAmount) : <Skeleton width="$20" height="$5" />}
          />
          <PreSwapInfoItem
            title={formatMessage({ id: ETranslations.swap_page_minimum_received })}
            value={quote ? writeDollars(least) : <Skeleton width="$20" height="$5" />}
          />
        </YStack>
      )}
      {listLosses(quote).map(({ title = '', message }) => (
        <Alert key={title} type="warning" icon="InfoCircleOutline" title={title} description={message} />
      ))}
      {perpDepositOrder.map(({ fromTxId, amount: num }) => (
        <SizableText key={fromTxId} size="$bodyMd" color="$textSubdued">
          {formatMessage(
            { id: ETranslations.perp_deposit_on_its_way },
            { num: numberFormat(num, { formatter: 'balance' }), token: USDC_TOKEN_INFO.symbol },
          )}
        </SizableText>
      ))}
      <SubmitButton
        isOnPage={isOnPage}
        loading={isSending || bridge.perpDepositQuoteLoading}
        disabled={!isReady && !(mustAskAgain && isAmount)}
        onPress={press}
      >
        {formatMessage({
          id: getDepositLabel({
            isTooMuch,
            isLoading: bridge.perpDepositQuoteLoading,
            mustAskAgain,
            allowance: quote?.allowanceResult,
            accountId: account.accountId,
          }),
        })}
      </SubmitButton>
    </YStack>
  )
}
