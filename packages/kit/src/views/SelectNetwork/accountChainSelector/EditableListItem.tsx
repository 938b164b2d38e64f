/*
 * Draws a network's row in one of two forms, by `isEditing` from the context. While editing, it
 * holds the handle and, for a custom network, a pencil, and a press on the row itself does
 * nothing. Otherwise a press chooses the network, and the row shows what the account is worth
 * there.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { XStack } from '@components/index'
import { KnownWorth } from '@kit/components/AccountWorth/KnownWorth'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'
import type { NetworkHit } from '../networkList/createNetworkSearch'
import { NetworkRow } from '../networkList/NetworkRow'
import { useEditableChainSelectorContext } from './EditableChainSelectorContext'

type EditableListItemProps = {
  network: NetworkHit
  isUnavailable?: boolean
  isMoving?: boolean
  /** Moves the row while the list is edited. */
  handle?: ReactNode
  /** Behind the row while the list isn't edited. */
  children?: ReactNode
}

export function EditableListItem(props: EditableListItemProps) {
  const { network, isUnavailable, isMoving, handle, children } = props
  const { formatMessage } = useIntl()
  // `actions` keeps the two handlers, which are optional since the context's default value has
  // none.
  const { networkId, isEditing, networkValues, partNetworkIds, currency, ...actions } =
    useEditableChainSelectorContext()
  const { id, name, isCustomNetwork } = network
  const row = { network, isUnavailable }
  if (isEditing) {
    return (
      <NetworkRow {...row} bg={isMoving ? '$bgActive' : undefined}>
        {isCustomNetwork && (
          <ListItem.IconButton
            icon="PencilOutline"
            title={formatMessage({ id: ETranslations.network_selector_edit }, { network: name })}
            onPress={() => actions.onEditCustomNetwork?.(network)}
          />
        )}
        {handle}
      </NetworkRow>
    )
  }
  // A network without an entry gives NaN, which isn't above 0, so nothing is shown, as with '0'.
  // For '12.5' the string itself is passed on, not the number.
  const value = networkValues[id]
  const choice = (
    <NetworkRow {...row} flex={1} isChosen={id === networkId} onPress={actions.onPressItem}>
      {Number(value) > 0 && (
        <KnownWorth size="$bodyMd" worth={{ amount: value, currency, isPart: partNetworkIds.includes(id) }} />
      )}
    </NetworkRow>
  )
  if (!children) return choice
  return (
    // Beside the row and not in it: controls inside of a button can't be reached by a screen reader.
    <XStack alignItems="center" pr="$5">
      {choice}
      {children}
    </XStack>
  )
}
