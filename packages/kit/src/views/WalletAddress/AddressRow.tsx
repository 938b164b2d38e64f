/*
 * Draws one row for an address, or for the offer to create it while there is none. The row only
 * shows the difference; what a press does is up to the caller's onPress.
 */
import type { ReactElement } from 'react'
import { useIntl } from 'react-intl'
import { Icon, type IconName } from '@components/index'
import { ListItem, type ListItemProps } from '@kit/components/ListItem/ListItem'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

type AddressRowProps = {
  title: string
  /** Missing while there is none: then the row offers to create it. */
  address?: string
  /** What pressing does with an address. */
  icon: IconName
  avatar?: ReactElement
  /**
   * Disables the row and replaces its icon with the loading state, so a second press can't start
   * the creation again.
   */
  isCreating: boolean
  onPress: ListItemProps['onPress']
}

/** One address of an account. */
export function AddressRow({ title, address, icon, avatar, isCreating, onPress }: AddressRowProps) {
  const intl = useIntl()
  // Seen only without an address, since an existing one takes the subtitle.
  const hint = isCreating ? ETranslations.global_creating_address : ETranslations.global_create_address
  return (
    <ListItem
      role="button"
      title={title}
      subtitle={address ? accountHelpers.shortenAddress({ address }) : intl.formatMessage({ id: hint })}
      renderAvatar={avatar}
      isLoading={isCreating}
      disabled={isCreating}
      onPress={onPress}
    >
      {!isCreating && <Icon name={address ? icon : 'PlusLargeOutline'} size="$5" color="$iconSubdued" />}
    </ListItem>
  )
}
