import { useId, useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { SizableText, Stack, YStack } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { findPaymentProblem } from '@kit/components/AmountInput/findPaymentProblem'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import type { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'
import { TokenSelectorPopover } from './TokenSelectorPopover'

type Side = {
  title: ETranslations
  token?: SwapPresetToken
  amount: string
  /** Of one token. */
  price?: ReturnType<typeof toDecimal>
  /** Without it, the amount is only shown. */
  onChange?: (amount: string) => void
  isLoading?: boolean
  balance?: string
  onMax?: () => void
  /** What can be chosen in place of the token. */
  tokens?: readonly SwapPresetToken[]
  onTokenPress: (token: SwapPresetToken) => void
}

/** One side of the trade: how much of which token. */
export function TokenInputSection(side: Side) {
  const { title: id, token, amount, price, onChange, isLoading, balance, onMax, tokens, onTokenPress } = side
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  const [isOpen, setIsOpen] = useState(false)
  const card = useRef<View>(null)
  const title = formatMessage({ id })
  const titleId = useId()
  const problem = onChange && findPaymentProblem({ amount, decimals: token?.decimals, balance })
  const worth = price?.times(toDecimal(amount || '0')).toFixed()
  return (
    <YStack gap="$2">
      <SizableText id={titleId} size="$bodyMdMedium" color="$textSubdued" px="$1">
        {title}
      </SizableText>
      <Stack ref={card}>
        <AmountInput
          value={amount}
          onChange={onChange}
          decimals={token?.decimals}
          problem={problem && formatMessage({ id: problem })}
          inputProps={{ 'aria-label': title, readonly: !onChange, loading: isLoading }}
          valueProps={
            worth === undefined
              ? undefined
              : { value: numberFormat(worth, { formatter: 'value', formatterOptions: { currency } }) }
          }
          tokenSelectorTriggerProps={{
            selectedTokenImageUri: token?.logoURI,
            selectedTokenSymbol: token?.symbol,
            selectedToken: token && { ...token, address: token.contractAddress },
            'aria-labelledby': titleId,
            onPress: tokens && (() => setIsOpen(true)),
          }}
          balanceProps={onChange && { value: balance, onPress: onMax }}
          enableMaxAmount
        />
      </Stack>
      {tokens && (
        <TokenSelectorPopover
          isOpen={isOpen}
          onOpenChange={setIsOpen}
          anchor={card}
          tokens={tokens}
          onTokenPress={(chosen) => {
            setIsOpen(false)
            onTokenPress(chosen)
          }}
        />
      )}
    </YStack>
  )
}
