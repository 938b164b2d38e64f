/*
 * Draws the head of an earn page: alerts, a titled line with an action, then a row for each item
 * with its value, description and tooltip. It keeps no state; what is shown comes from the
 * summary, and the action's history handler is passed through to the button.
 */
import { Divider, XStack, YStack } from '@components/index'
import type {
  EarnActionRecord,
  EarnAlertRecord,
  EarnIconRecord,
  EarnTextRecord,
  EarnTooltipRecord,
} from '@shared/types/earnText'
import { EarnAlert } from '../components/EarnAlert'
import { EarnIcon } from '../components/EarnIcon'
import { EarnText } from '../components/EarnText'
import { EarnTooltip } from '../components/EarnTooltip'
import { EarnValueText } from '../components/EarnValueText'
import { EarnActionIcon } from '../components/ProtocolDetails/EarnActionIcon'

type EarnSummary = {
  alerts?: EarnAlertRecord[]
  icon?: EarnIconRecord
  title: EarnTextRecord
  /**
   * An item's title text is also its row's key, so no two items should share one.
   */
  items: {
    title: EarnTextRecord
    description?: EarnTextRecord
    tooltip?: EarnTooltipRecord
    /** Only the first item's is shown, beside the title. */
    button?: EarnActionRecord
  }[]
}

type EarnOverviewProps = {
  earnSummary: EarnSummary | undefined
  /**
   * Called with the filter that the history should open with.
   */
  onHistory?: (params: { filterType: string }) => void
}

export function EarnOverview({ earnSummary, onHistory }: EarnOverviewProps) {
  // Covers a summary that hasn't arrived as well as one without items. The title line below reads
  // items[0] and relies on this.
  if (!earnSummary?.items.length) return null
  const { alerts, icon, title, items } = earnSummary
  return (
    <YStack px="$5" gap="$3">
      <EarnAlert alerts={alerts} />
      <XStack alignItems="center" justifyContent="space-between" gap="$3" minHeight={44}>
        <XStack alignItems="center" gap="$2" flexShrink={1}>
          <EarnIcon icon={icon} size="$5" color="$iconSubdued" />
          <EarnText text={title} size="$bodyLg" color="$textSubdued" />
        </XStack>
        <EarnActionIcon actionIcon={items[0].button} onHistory={onHistory} />
      </XStack>
      {items.map((item) => (
        <XStack key={item.title.text} alignItems="center" gap="$2" flexWrap="wrap">
          <EarnValueText text={item.title} size="$headingLg" />
          <EarnText text={item.description} size="$bodyMd" color="$textSubdued" />
          <EarnTooltip tooltip={item.tooltip} />
        </XStack>
      ))}
      <Divider />
    </YStack>
  )
}
