/*
 * Draws a column title that is also a button for sorting. The sorting lives in one persisted atom
 * that all header cells share, so pressing one cell takes the mark off another. useSortedAssets
 * reads the same atom and puts the list in order, without any call between the two.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { usePerpTokenSortConfigPersistAtom } from '@background/states/atoms'
import { focusRing, Icon, SizableText, XStack } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'
import type { PerpsSortField } from '@shared/perps/assets'

type SortableHeaderCellProps = { field: PerpsSortField; label: ETranslations; width?: number; flex?: number }

/**
 * The sort value does double duty: it is the aria-sort of the header and, where it is set, the
 * sign to draw label and icon in the stronger colour.
 */
const looks = {
  asc: { icon: 'ChevronTopOutline', sort: 'ascending' },
  desc: { icon: 'ChevronBottomOutline', sort: 'descending' },
  none: { icon: 'ChevronGrabberVerOutline', sort: undefined },
} as const

/** Sorts the markets: from the highest, then from the lowest, then not at all. */
function BaseSortableHeaderCell({ field, label, width, flex }: SortableHeaderCellProps) {
  const { formatMessage } = useIntl()
  const [sorting, setSorting] = usePerpTokenSortConfigPersistAtom()
  // At most one field is sorted by, so a cell whose field isn't the stored one counts as unsorted.
  const direction = sorting?.field === field ? sorting.direction : 'none'
  const { icon, sort } = looks[direction]
  // Pressing an unsorted markPrice stores desc, a second press asc, and a third finds undefined
  // here and stores null, which clears the sorting.
  const next = { none: 'desc', desc: 'asc', asc: undefined } as const
  const change = () => {
    const wanted = next[direction]
    void setSorting(wanted ? { field, direction: wanted } : null)
  }
  return (
    <XStack role="columnheader" aria-sort={sort} width={width} flex={flex} minWidth={0}>
      <XStack
        role="button"
        height={44}
        maxWidth="100%"
        alignItems="center"
        gap="$0.5"
        borderRadius="$1"
        userSelect="none"
        hoverStyle={{ opacity: 0.6 }}
        focusVisibleStyle={focusRing}
        onPress={change}
      >
        <SizableText
          size="$bodySm"
          color={sort ? '$text' : '$textSubdued'}
          numberOfLines={1}
          flexShrink={1}
          userSelect="none"
        >
          {formatMessage({ id: label })}
        </SizableText>
        <Icon name={icon} size="$3" color={sort ? '$icon' : '$iconSubdued'} flexShrink={0} />
      </XStack>
    </XStack>
  )
}

export const SortableHeaderCell = memo(BaseSortableHeaderCell)
