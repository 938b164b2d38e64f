import type { ComponentProps } from 'react'
import { Badge, listItemPressStyle } from '@components/index'

type SwapPercentageStageBadgeProps = ComponentProps<typeof Badge> & {
  stage: number
  onSelectStage?: (stage: number) => void
}

export const SwapPercentageStageBadge = ({
  stage,
  onSelectStage,
  ...props
}: SwapPercentageStageBadgeProps) => (
  <Badge
    role="button"
    badgeSize="sm"
    userSelect="none"
    {...listItemPressStyle}
    {...props}
    onPress={() => onSelectStage?.(stage)}
  >
    {`${stage}%`}
  </Badge>
)
