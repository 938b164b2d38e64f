import { Icon, Select, SizableText, XStack } from '@components/index'
import type { LimitChoice } from './limitChoices'

/** One term of the order, with what else it could be behind it. */
export function LimitSelectRow({
  title,
  items,
  current,
  fallback,
  onSelect,
}: {
  title: string
  items: LimitChoice[]
  current?: LimitChoice
  /** Shown while nothing is chosen. */
  fallback: string
  onSelect: (item: LimitChoice) => void
}) {
  const shown = current?.label ?? fallback
  return (
    <XStack
      alignItems="center"
      justifyContent="space-between"
      columnGap="$3"
      minHeight="$11"
      $xs={{ flexWrap: 'wrap' }}
    >
      <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1} py="$1.5">
        {title}
      </SizableText>
      <Select
        title={title}
        items={items}
        value={current?.value}
        placement="bottom-end"
        onChange={(value) => {
          const item = items.find((choice) => choice.value === value)
          if (item) onSelect(item)
        }}
        renderTrigger={({ onPress }) => (
          <XStack
            role="button"
            aria-label={`${title}: ${shown}`}
            alignItems="center"
            gap="$1"
            py="$3"
            mr="$-1"
            hoverStyle={{ opacity: 0.5 }}
            userSelect="none"
            onPress={onPress}
          >
            <SizableText size="$bodyMdMedium" textAlign="right">
              {shown}
            </SizableText>
            <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" />
          </XStack>
        )}
      />
    </XStack>
  )
}
