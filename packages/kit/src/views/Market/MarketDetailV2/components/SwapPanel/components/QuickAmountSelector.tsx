import { XStack } from '@components/index'
import { PercentageInputStageForNative } from '@kit/components/AmountInput/PercentageInputStageForNative'
import { SwapPercentageStageBadge } from '@kit/components/AmountInput/SwapPercentageStageBadge'

/** Shares of the balance, one press away. */
export const QuickAmountSelector = ({ onSelect }: { onSelect: (percent: number) => void }) => (
  <XStack gap="$2" $xs={{ flexWrap: 'wrap' }}>
    {PercentageInputStageForNative.map((stage) => (
      <SwapPercentageStageBadge
        key={stage}
        stage={stage}
        badgeSize="lg"
        flex={1}
        minHeight={32}
        $xs={{ minWidth: '40%' }}
        hitSlop={{ top: 6, bottom: 6 }}
        alignItems="center"
        justifyContent="center"
        onSelectStage={onSelect}
      />
    ))}
  </XStack>
)
