/*
 * Draws the type in use and, where it can be changed, makes it the trigger of a popover with the
 * list of types. The props of the list pass through untouched, and `closePopover` is added from
 * the popover, so that the list can shut it before it reports a choice.
 */
import { useIntl } from 'react-intl'
import { Popover, type PopoverProps } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import { AddressTypeList, type AddressTypeListProps } from './AddressTypeList'
import { AddressTypeSelectorTrigger } from './AddressTypeSelectorTrigger'

/**
 * `closePopover` is left out because it exists only once the popover renders its content.
 */
type AddressTypeSelectorProps = Omit<AddressTypeListProps, 'closePopover'> &
  Pick<PopoverProps, 'placement' | 'offset'> & {
    activeDeriveInfo?: AccountDeriveInfo
    disableSelector?: boolean
    showTriggerWhenDisabled?: boolean
  }

/** Names the type of the address in use, and lets the user take one of another type of the same account. */
export function AddressTypeSelector({
  activeDeriveInfo,
  disableSelector = false,
  showTriggerWhenDisabled = false,
  placement,
  offset,
  ...list
}: AddressTypeSelectorProps) {
  const intl = useIntl()
  // An account that stands alone has one type.
  const isFixed = disableSelector || !list.indexedAccountId
  // With an empty `indexedAccountId`, for example, nothing appears by default, and the bare
  // trigger appears if `showTriggerWhenDisabled` is set.
  if (!activeDeriveInfo || (isFixed && !showTriggerWhenDisabled)) return null
  // Gets `isFixed` and not `disableSelector`, so the trigger is disabled for an account that
  // stands alone too.
  const trigger = <AddressTypeSelectorTrigger activeDeriveInfo={activeDeriveInfo} disableSelector={isFixed} />
  if (isFixed) return trigger
  return (
    <Popover
      title={intl.formatMessage({ id: ETranslations.address_type_selector_title })}
      showHeader={false}
      placement={placement}
      offset={offset}
      renderTrigger={trigger}
      renderContent={({ closePopover }) => (
        <HomeAccountSelectorProviderMirror>
          <AddressTypeList {...list} closePopover={closePopover} />
        </HomeAccountSelectorProviderMirror>
      )}
    />
  )
}
