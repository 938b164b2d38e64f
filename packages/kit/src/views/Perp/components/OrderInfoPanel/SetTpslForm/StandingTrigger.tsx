import { useIntl } from 'react-intl'
import { Button, SizableText, XStack, YStack } from '@components/index'
import type { PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatPrice } from '../formatPrice'
import { useCancelOrder } from '../hooks/useCancelOrder'

type StandingTriggerProps = {
  label: string
  /** Missing where it closes the whole position. */
  amount?: string
  order: PerpsOpenOrder
  assetId: number
  accountAddress: string
}

/** A second one wouldn't replace it: it has to be cancelled first. */
export function StandingTrigger({ label, amount, order, assetId, accountAddress }: StandingTriggerProps) {
  const { formatMessage } = useIntl()
  const { isLoading, cancel } = useCancelOrder({ order, assetId, accountAddress })
  return (
    <XStack
      alignItems="center"
      justifyContent="space-between"
      gap="$3"
      minHeight="$11"
      // Beside the button, the price would have room for a digit a line.
      $xs={{ flexWrap: 'wrap' }}
    >
      <YStack flexShrink={1}>
        <SizableText size="$bodyMd" color="$textSubdued">
          {label}
        </SizableText>
        <SizableText size="$bodyLgMedium" fontVariant="tabular-nums">
          {[formatPrice(order.triggerPx), amount].filter(Boolean).join(' · ')}
        </SizableText>
      </YStack>
      <Button size="small" loading={isLoading} onPress={cancel}>
        {formatMessage({ id: ETranslations.Limit_order_history_status_cancel })}
      </Button>
    </XStack>
  )
}
