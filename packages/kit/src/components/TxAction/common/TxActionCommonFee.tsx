import { useIntl } from 'react-intl'
import { NumberSizeableText, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type TxActionCommonFeeProps = {
  fee?: string
  feeFiatValue?: string
  feeSymbol?: string
  currencySymbol?: string
  tableLayout?: boolean
  /** Keeps the column's place. */
  hideFeeInfo?: boolean
}

/** A column of the table; rows of a list have no room for it. */
export function TxActionCommonFee(props: TxActionCommonFeeProps) {
  const { fee = '-', feeFiatValue, feeSymbol, currencySymbol, tableLayout, hideFeeInfo } = props
  const { formatMessage } = useIntl()
  if (!tableLayout) return null
  return (
    <YStack flexGrow={1} flexBasis={0} opacity={hideFeeInfo ? 0 : 1} aria-hidden={hideFeeInfo}>
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.swap_history_detail_network_fee })}
      </SizableText>
      <XStack gap="$1">
        <NumberSizeableText size="$bodyMd" formatter="balance" formatterOptions={{ tokenSymbol: feeSymbol }}>
          {fee}
        </NumberSizeableText>
        {feeFiatValue && (
          <NumberSizeableText
            size="$bodyMd"
            color="$textSubdued"
            formatter="value"
            formatterOptions={{ currency: currencySymbol }}
          >
            {feeFiatValue}
          </NumberSizeableText>
        )}
      </XStack>
    </YStack>
  )
}
