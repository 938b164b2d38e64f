/*
 * Chooses the icon that tells how a column is sorted: a chevron for the direction, or a neutral
 * one while it is unsorted. It is handed out as a function, so that the cell can place it on
 * either side.
 */
import { Icon, type IconProps } from '../icons/Icon'
import { ETableSortType } from './ETableSortType'

export type SortIconProps = {
  showSortIcon?: boolean
  order?: `${ETableSortType}`
  cursor?: IconProps['cursor']
  disabledSorts?: readonly `${ETableSortType}`[]
}

const icons = { asc: 'ChevronTopSmallOutline', desc: 'ChevronDownSmallOutline' } as const

export function useSortIcon({ showSortIcon = false, order, cursor, disabledSorts = [] }: SortIconProps) {
  return {
    renderSortIcon: () => {
      if (!showSortIcon) return null
      const allowed = Object.values(ETableSortType).filter((type) => !disabledSorts.includes(type))
      // A column with a single order shows that direction even while unsorted, and the colour
      // tells whether it applies. With `desc` disabled the upward chevron is subdued at first and
      // active once the order is `asc`.
      const only = allowed.length === 1 ? allowed[0] : undefined
      const shown = only ?? order
      return (
        <Icon
          name={shown ? icons[shown] : 'ChevronGrabberVerOutline'}
          size="$4"
          cursor={cursor}
          color={only && only === order ? '$iconActive' : '$iconSubdued'}
        />
      )
    },
  }
}
