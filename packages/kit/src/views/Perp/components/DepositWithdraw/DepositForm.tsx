/*
 * Takes a token and an amount and brings them into the trading account by one of two routes. Perps
 * dollars are sent as they are, while another token first needs a quote from the bridge hook,
 * whose transaction is then built from that quote. The typed amount passes through
 * useDepositAmount into the quote, and both feed the flags that decide the button, its label and
 * the text under the field. A press either asks for a fresh quote or sends, not both. The amount
 * is locked while a deposit is being sent.
 */
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { Alert, Empty, SizableText, Stack, YStack } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { useShareOfBalance } from '@kit/hooks/swap/useShareOfBalance'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { listLosses } from '@kit/states/jotai/contexts/swap'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapToken } from '@shared/types/swapToken'
import { isEnoughToArrive } from './depositLimits'
import { DepositQuote } from './DepositQuote'
import { DepositsOnTheirWay } from './DepositsOnTheirWay'
import { DepositTokenPopover } from './DepositTokenPopover'
import { describeAmountProblem, describeObstacle } from './describeDepositProblem'
import { getDepositLabel } from './getDepositLabel'
import { isPerpsDollar } from './perpsDollar'
import type { DepositWithdrawFormProps } from './SelectedPerpsAccount'
import { SubmitButton } from './SubmitButton'
import { useDepositAmount } from './useDepositAmount'
import { useDepositTokens } from './useDepositTokens'
import { useDollarDeposit } from './useDollarDeposit'
import { usePerpBridgeDeposit } from './usePerpBridgeDeposit'
import { usePerpDepositOrder } from './usePerpDepositOrder'
import { useSendDeposit } from './useSendDeposit'

/** Brings money from the wallet into the trading account. */
export function DepositForm({ account, isOnPage = false, onClose }: DepositWithdrawFormProps) {
  const intl = useIntl()
  const { formatMessage } = intl
  const currency = useCurrencySymbol()
  const { tokens, token, choose, isLoading, hasFailed, reload } = useDepositTokens(account)
  const { amount, setAmount, problem, isAmount, isTooMuch } = useDepositAmount(token)
  const [isPickerOpen, setIsPickerOpen] = useState(false)
  const { isSending, isNotSent, setIsNotSent, send } = useSendDeposit({
    accountId: account.accountId,
    onClose,
  })
  // Wraps the amount field, so that the token popover opens against the whole field and not
  // against the small trigger inside it.
  const card = useRef<View>(null)

  // Picks the route. The bridge, the lower limit, the readiness and the sending below all branch
  // on this one flag, so they can't disagree about which route is taken.
  const isDollar = isPerpsDollar(token)
  // Called for dollars too, because React needs the same hooks on each render; isEnabled turns it
  // off instead. An amount that is malformed or above the balance is held back here, so the bridge
  // isn't given one that couldn't be sent.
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
  // The guaranteed minimum counts; the expected amount stands in only where the quote names no
  // minimum.
  const least = quote?.minToAmount ?? quote?.toAmount
  // Dollars arrive as typed, so the amount itself is measured. A swapped token is measured by the
  // least it may bring: a quote of 101 with a minimum of 4.99 is too little, although 101 would
  // do. Without a quote this stays false, and isReady holds the button back instead.
  const isTooLittle = isDollar
    ? isAmount && !isEnoughToArrive(amount)
    : quote !== undefined && !isEnoughToArrive(least)
  const isWatched = accountHelpers.isWatchingAccount({ accountId: account.accountId })
  // Dollars need no quote, any other token does. A watched account can't sign, so it is never
  // ready.
  const isReady = isAmount && !isTooMuch && !isTooLittle && !isWatched && (isDollar || quote !== undefined)
  // A refusal can be an empty string, so it is compared with undefined; a plain truth test would
  // miss it. This flag also keeps the button enabled for a valid amount while isReady is false, or
  // there would be no way to ask again.
  const mustAskAgain = bridge.checkRefreshQuote || bridge.refusal !== undefined
  const state = { isWatched, problem, isTooMuch, isTooLittle, isDollar, refusal: bridge.refusal, isNotSent }

  // Typing, the balance button and a token change all come through here, so the notice about an
  // unsent deposit disappears as soon as the amount is touched.
  const change = (next: string) => {
    setIsNotSent(false)
    setAmount(next)
  }
  const changeToken = (next: SwapToken) => {
    // The number was meant for the old token: 200 dollars must not turn into 200 of some other
    // coin.
    change('')
    void choose(next)
  }
  const press = async () => {
    // Has to come before the readiness test: a refused quote leaves isReady false, and the press
    // would end there without asking. The new quote is only shown, and sending it takes another
    // press.
    if (mustAskAgain) {
      await bridge.perpDepositQuoteAction()
      return
    }
    if (!token || !isReady) return
    // The bridge gets no amount, because it builds from the quote it holds, which was requested
    // for this same amount. Dollars have no quote, so the amount goes along with the id.
    await send(token, amount, (uuid) =>
      isDollar ? depositDollars(amount, uuid) : bridge.buildPerpDepositTx(uuid),
    )
  }

  // Stands below all the hooks, since returning before one of them would change their order
  // between renders.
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
  const text = describeObstacle(state, intl)
  // An empty or malformed field is worth 0, so it doesn't look like a token without a price. With
  // a price of 3000, an amount of 2 is worth 6000.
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
            problem={describeAmountProblem(state, intl)}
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
              // If no share can be worked out, the field keeps what it holds.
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
      {!isDollar && (quote || bridge.perpDepositQuoteLoading) && <DepositQuote quote={quote} least={least} />}
      {listLosses(quote).map(({ title = '', message }) => (
        <Alert key={title} type="warning" icon="InfoCircleOutline" title={title} description={message} />
      ))}
      <DepositsOnTheirWay orders={perpDepositOrder} />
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
