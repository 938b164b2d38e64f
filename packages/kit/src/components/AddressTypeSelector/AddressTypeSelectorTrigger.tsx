import { useIntl } from 'react-intl'
import { Badge, Icon, listItemPressStyle, type StackProps } from '@components/index'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import { toAddressTypeLabel } from './toAddressTypeLabel'

type AddressTypeSelectorTriggerProps = Pick<StackProps, 'onPress' | 'disabled'> & {
  activeDeriveInfo: AccountDeriveInfo
  /** Only tells the type. */
  disableSelector?: boolean
}

export function AddressTypeSelectorTrigger({
  activeDeriveInfo,
  disableSelector = false,
  ...press
}: AddressTypeSelectorTriggerProps) {
  const intl = useIntl()
  const label = toAddressTypeLabel(activeDeriveInfo, intl)
  if (disableSelector) return <Badge badgeSize="lg">{label}</Badge>
  return (
    <Badge
      badgeSize="lg"
      role="button"
      aria-haspopup="dialog"
      testID="address-type-selector"
      gap="$0.5"
      hitSlop={8}
      {...listItemPressStyle}
      {...press}
    >
      <Badge.Text userSelect="none">{label}</Badge.Text>
      <Icon name="ChevronDownSmallOutline" size="$4" color="$iconSubdued" mr="$-1" />
    </Badge>
  )
}
