import { useIntl } from 'react-intl'
import { Button, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const percents = [1, 5, 10]

/** Back to the market's price, or a little better than it. */
export function LimitPriceSteps({
  reverse,
  isMarket,
  onChoose,
}: {
  /** The price shown is that of one received token: the lower, the better. */
  reverse: boolean
  isMarket: boolean
  /** Percent to add to the price that is shown; nothing for the market's own. */
  onChoose: (percent?: number) => void
}) {
  const { formatMessage } = useIntl()
  const steps = percents.map((percent) => (reverse ? -percent : percent))
  return (
    <XStack gap="$2" $xs={{ gap: '$1.5' }} flexWrap="wrap">
      <Button
        size="small"
        variant="secondary"
        px="$2.5"
        $xs={{ px: '$2' }}
        disabled={isMarket}
        onPress={() => onChoose()}
      >
        {formatMessage({ id: ETranslations.limit_price_market })}
      </Button>
      {steps.map((percent) => (
        <Button
          key={percent}
          size="small"
          variant="secondary"
          px="$2.5"
          $xs={{ px: '$2' }}
          onPress={() => onChoose(percent)}
        >
          {`${percent > 0 ? '+' : '−'}${Math.abs(percent)}%`}
        </Button>
      ))}
    </XStack>
  )
}
