import { SegmentControl, SizableText, YStack } from '@components/index'
import type { TimeRangeOption } from './createTimeRangeOption'

type TimeRangeSelectorProps = {
  options: readonly TimeRangeOption[]
  value: string
  onChange: (value: string) => void
  isLoading: boolean
}

const colorOf = ({ isZero, isPositive }: TimeRangeOption) =>
  isZero ? '$textSubdued' : isPositive ? '$textSuccess' : '$textCritical'

export const TimeRangeSelector = ({ options, value, onChange, isLoading }: TimeRangeSelectorProps) => (
  <SegmentControl
    fullWidth
    value={value}
    onChange={onChange}
    segmentControlItemStyleProps={{ px: '$1', py: '$1.5' }}
    options={options.map((option) => ({
      value: option.value,
      label: (
        <YStack alignItems="center">
          <SizableText size="$bodyMdMedium" color={option.value === value ? '$text' : '$textSubdued'}>
            {option.label}
          </SizableText>
          <SizableText
            size="$bodySm"
            fontVariant="tabular-nums"
            color={isLoading ? '$textSubdued' : colorOf(option)}
          >
            {isLoading ? '--' : option.percentageChange}
          </SizableText>
        </YStack>
      ),
    }))}
  />
)
