import { XStack } from '@components/index'
import type { EarnRewardEntry } from '@shared/types/earn'
import { EarnTooltip } from '../../Staking/components/EarnTooltip'
import { EarnValueText } from '../../Staking/components/EarnValueText'
import { atEnd } from './FieldWrapper'

/** What a reward is, and what the server says about it. */
export const RewardText = ({
  title,
  description,
  tooltip,
  isField = false,
}: EarnRewardEntry & { isField?: boolean }) => (
  <XStack alignItems="center" gap="$1.5" flexWrap="wrap" flexShrink={1} {...(isField && atEnd)}>
    <EarnValueText text={title ?? { text: '-' }} size="$bodyMdMedium" />
    <EarnValueText text={description} size="$bodyMd" color="$textSubdued" />
    <EarnTooltip title={title?.text} tooltip={tooltip} />
  </XStack>
)
