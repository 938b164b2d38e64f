import { useIntl } from 'react-intl'
import { NumberSizeableText, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { Currency } from '../../Currency/Currency'

type TxActionCommonFeeProps = {
  fee?: string
  feeFiatValue?: string
  feeSymbol?: string
  /** The code of that of the value; the user's own when missing. */
  currency?: string
  tableLayout?: boolean
  /** Keeps the column's place. */
  hideFeeInfo?: boolean
}

/** A column of the table; rows of a list have no room for it. */
export function TxActionCommonFee(props: TxActionCommonFeeProps) {
  const { fee = '-', feeFiatValue, feeSymbol, currency, tableLayout, hideFeeInfo } = props
  const { formatMessage } = useIntl()
  if (!tableLayout) return null
  return (
    <YStack flexGrow={1} flexBasis={0} opacity={hideFeeInfo ? 0 : 1} aria-hidden={hideFeeInfo}>
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.swap_history_detail_network_fee })}
      </SizableText>
      <XStack gap="$1">
        <NumberSizeableText
          size="$bodyMd"
          formatter="payment"
          formatterOptions={{ tokenSymbol: feeSymbol, keepLeadingZero: true }}
        >
          {fee}
        </NumberSizeableText>
        {Number(feeFiatValue) > 0 && (
          <Currency size="$bodyMd" color="$textSubdued" sourceCurrency={currency}>
            {feeFiatValue}
          </Currency>
        )}
      </XStack>
    </YStack>
  )
}
