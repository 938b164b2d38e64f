/*
 * Offers the given ticks in a select and reports the chosen one. The select deals in strings, so a
 * size goes in as plain text, and the picked text is turned back into its tick by comparing
 * numbers; a value that matches none falls back to the first tick. No choice is kept here: the one
 * shown is the `tick` that the parent passes.
 */
import { useIntl } from 'react-intl'
import { focusRing, Icon, Select, SizableText, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import type { Tick } from './listTicks'

type TickSelectProps = { ticks: readonly Tick[]; tick: Tick; onChange: (tick: Tick) => void }

/** How far apart the prices of the book lie. */
export function TickSelect({ ticks, tick, onChange }: TickSelectProps) {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.perp_orderbook_group_title })
  // The value has to stay without grouping marks: '1,000' is no number to BigNumber and would
  // match no size.
  const items = ticks.map(({ size }) => ({ value: size.toFixed(), label: groupDigits(size.toFixed()) }))
  return (
    <Select
      title={title}
      items={items}
      value={tick.size.toFixed()}
      onChange={(value) => onChange(ticks.find(({ size }) => size.eq(value)) ?? ticks[0])}
      renderTrigger={({ label, onPress }) => (
        <XStack
          role="button"
          aria-haspopup="dialog"
          aria-label={`${title} ${label}`}
          height={28}
          px="$2"
          gap="$1"
          alignItems="center"
          justifyContent="space-between"
          borderRadius="$2"
          bg="$bgStrong"
          hitSlop={8}
          hoverStyle={{ bg: '$bgHover' }}
          pressStyle={{ bg: '$bgActive' }}
          focusVisibleStyle={focusRing}
          onPress={onPress}
        >
          <SizableText size="$bodySmMedium" fontVariant="tabular-nums" userSelect="none">
            {label}
          </SizableText>
          <Icon name="ChevronDownSmallOutline" size="$4" color="$iconSubdued" />
        </XStack>
      )}
    />
  )
}
