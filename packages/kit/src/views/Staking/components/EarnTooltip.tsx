import { Popover, YStack } from '@components/index'
import type { EarnTooltipRecord } from '@shared/types/earnText'
import { EarnText } from './EarnText'
import { ActionPopupContent } from './ProtocolDetails/ActionPopupContent'

type EarnTooltipProps = {
  /** What it explains; names the panel where the record has no title. */
  title?: string
  tooltip: EarnTooltipRecord | undefined
}

function TooltipContent({ tooltip }: { tooltip: EarnTooltipRecord }) {
  if (tooltip.type === 'rebate') return <ActionPopupContent {...tooltip.data} />
  return (
    <YStack p="$5" gap="$2">
      <EarnText text={tooltip.data.description} size="$bodyLg" />
    </YStack>
  )
}

/** An info icon that opens the server's explanation of what it stands beside. */
export function EarnTooltip({ title, tooltip }: EarnTooltipProps) {
  if (!tooltip) return null
  return (
    <Popover.Tooltip
      title={tooltip.data.title?.text ?? title}
      placement="top"
      renderContent={<TooltipContent tooltip={tooltip} />}
    />
  )
}
