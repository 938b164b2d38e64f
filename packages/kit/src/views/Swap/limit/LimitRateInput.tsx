import { useId } from 'react'
import { useIntl } from 'react-intl'
import { Divider, Icon, Input, listItemPressStyle, SizableText, XStack, YStack } from '@components/index'
import { AmountChoices } from '@kit/components/AmountInput/AmountChoices'
import { useAmountText } from '@kit/components/AmountInput/useAmountText'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeInField } from '@shared/numbers/readAmountText'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapToken } from '@shared/types/swapToken'

type LimitRateInputProps = {
  fromTokenInfo?: SwapToken
  toTokenInfo?: SwapToken
  inputRate?: string
  onChangeText: (text: string) => void
  /** The price is that of one received token. */
  reverse: boolean
  onReverseChange: (reverse: boolean) => void
}

const nameOf = (token?: SwapToken) => cleanTokenSymbol(token?.symbol ?? '') || '-'

function PriceField({
  value,
  unitId,
  onChange,
}: {
  value: string
  unitId: string
  onChange: (text: string) => void
}) {
  const { formatMessage } = useIntl()
  const { text, choices, change } = useAmountText({ value, onChange, isPrice: true })
  return (
    <YStack flex={1} minWidth="$20" gap="$1">
      <Input
        aria-label={formatMessage({ id: ETranslations.Limit_limit_price })}
        aria-describedby={unitId}
        inputMode="decimal"
        autoComplete="off"
        placeholder={writeInField('0.0')}
        value={text}
        onChangeText={change}
        autoScrollTopDelayMs={2500}
        containerProps={{ borderWidth: 0, outlineWidth: 0, bg: '$transparent' }}
        InputComponentStyle={{ size: '$headingLg', textAlign: 'right', px: 0 }}
      />
      {/* Right beneath stand other prices to press. */}
      <AmountChoices choices={choices} onChoose={change} mb="$2" />
    </YStack>
  )
}

/** What one token has to bring in the other. */
export function LimitRateInput(props: LimitRateInputProps) {
  const { formatMessage } = useIntl()
  const { fromTokenInfo, toTokenInfo, inputRate = '', onChangeText, reverse, onReverseChange } = props
  const symbols = [nameOf(fromTokenInfo), nameOf(toTokenInfo)]
  const id = useId()
  const [one, other] = reverse ? symbols.toReversed() : symbols
  return (
    <XStack alignItems="center" columnGap="$2" $xs={{ flexWrap: 'wrap' }}>
      <SizableText id={`${id}-one`} size="$bodyMd" color="$textSubdued" flexShrink={0}>
        {fromTokenInfo ? `1 ${one} = ` : '-'}
      </SizableText>
      <Divider vertical my="$3" />
      {/* What was typed in one direction isn't a price in the other. */}
      <PriceField
        key={`${one}-${other}`}
        value={inputRate}
        unitId={`${id}-one ${id}-other`}
        onChange={onChangeText}
      />
      {toTokenInfo && (
        <XStack
          role="button"
          aria-label={`${other}. ${formatMessage({ id: ETranslations.limit_price_turn })}`}
          alignItems="center"
          gap="$1"
          flexShrink={0}
          minHeight="$11"
          borderRadius="$2"
          userSelect="none"
          {...listItemPressStyle}
          onPress={() => onReverseChange(!reverse)}
        >
          <SizableText id={`${id}-other`} size="$bodyMdMedium">
            {other}
          </SizableText>
          <Icon name="RepeatOutline" size="$4" color="$iconSubdued" />
        </XStack>
      )}
    </XStack>
  )
}
