import { useId } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { findNetworkPicture } from '@kit/pictures/findPicture'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { EarnForm } from './useEarnForm'
import type { useOrderAmount } from './useOrderAmount'

/** Where an amount is typed, with what is wrong with it. */
export function OrderAmountField({
  form: { account, page, product },
  orderAmount: { amount, balance, isWholeOnly, worth, problem, change, selectShare },
  balanceText,
  refusal,
  network,
  currency,
  onFocusChange,
}: {
  form: EarnForm
  orderAmount: ReturnType<typeof useOrderAmount>
  /** What the balance is called, where it isn't the account's own. */
  balanceText?: string
  /** Why the provider doesn't take the amount. */
  refusal?: string
  network?: ServerNetwork
  currency: string
  onFocusChange: (isFocused: boolean) => void
}) {
  const { formatMessage } = useIntl()
  const { info } = page.token
  const { networkId } = product
  const refusalId = useId()
  // An empty field isn't wrong yet.
  const isWrong = problem !== undefined && problem.id !== ETranslations.swap_page_button_enter_amount
  return (
    <YStack gap="$2">
      <AmountInput
        value={amount}
        onChange={change}
        error={refusal !== undefined}
        problem={isWrong ? formatMessage({ id: problem.id }, problem.values) : undefined}
        aria-describedby={refusalId}
        decimals={info.decimals}
        inputProps={{
          'aria-label': formatMessage({ id: ETranslations.send_amount }),
          readonly: isWholeOnly || accountHelpers.isWatchingAccount(account),
          onFocus: () => onFocusChange(true),
        }}
        onBlur={() => onFocusChange(false)}
        valueProps={
          worth
            ? {
                value: numberFormat(worth.toFixed(), {
                  formatter: 'value',
                  formatterOptions: { currency },
                }),
              }
            : undefined
        }
        tokenSelectorTriggerProps={{
          selectedTokenImageUri: info.logoURI,
          selectedTokenSymbol: info.symbol,
          selectedToken: { ...info, networkId },
          selectedNetworkImageUri: network?.logoURI || findNetworkPicture(networkId),
          selectedNetworkName: network?.name,
        }}
        balanceProps={{
          value: balance,
          iconText: balanceText,
          onPress: isWholeOnly ? undefined : () => selectShare(100),
        }}
        enableMaxAmount={!isWholeOnly}
      />
      {refusal && (
        <SizableText id={refusalId} role="alert" size="$bodyMd" color="$textCritical">
          {refusal}
        </SizableText>
      )}
    </YStack>
  )
}
