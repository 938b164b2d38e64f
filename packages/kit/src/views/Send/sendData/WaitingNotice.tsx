import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { ETranslations } from '@shared/locale/ETranslations'

const quiet = { size: '$bodyMd', color: '$textSubdued' } as const

/** Why there is less than other pages say: what payments on their way take. */
export function WaitingNotice({ amount, symbol }: { amount: string; symbol: string }) {
  const { formatMessage } = useIntl()
  const taken = (
    <NumberSizeableTextWrapper
      key="amount"
      {...quiet}
      formatter="payment"
      formatterOptions={{ tokenSymbol: symbol }}
      hideValue
    >
      {amount}
    </NumberSizeableTextWrapper>
  )
  return (
    <SizableText {...quiet} mt="$1.5">
      {formatMessage({ id: ETranslations.send_waiting_taken_off }, { amount: taken })}
    </SizableText>
  )
}
