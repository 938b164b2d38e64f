/*
 * Loads the active account's networks and lays out the page around them: search bar, edit button,
 * row for all networks, list and the entry for adding one. The networks go down as props through
 * `ChainSelectorContent`, while the chosen network, the worth and the handlers reach the rows
 * through `EditableChainSelectorContext`. Until there is a result the body stays empty. Another
 * account or other `networkIds` load anew, and so does `refresh` after a custom network was added,
 * changed or deleted.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Page } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { useNetworkSearchBar } from '../networkList/useNetworkSearchBar'
import { AllNetworksHeader } from './AllNetworksHeader'
import { ChainSelectorContent } from './ChainSelectorContent'
import { EditableChainSelectorContext } from './EditableChainSelectorContext'
import { loadAccountNetworks } from './loadAccountNetworks'
import type { AccountNetworkListProps } from './NotEditableAccountChainSelector'

type EditableAccountChainSelectorProps = AccountNetworkListProps & {
  onAddCustomNetwork: () => unknown
  /**
   * `refreshNetworkData` is for the time after the change, since the event that this page listens
   * to is the one for added networks.
   */
  onEditCustomNetwork: (network: ServerNetwork, refreshNetworkData: () => unknown) => unknown
}

/** The home page's selector, in which networks are also put in order, added and changed. */
export function EditableAccountChainSelector(props: EditableAccountChainSelectorProps) {
  const { num, networkIds, onPressItem, onAddCustomNetwork, onEditCustomNetwork } = props
  const { formatMessage } = useIntl()
  // While false, a press on a row chooses its network. While true, rows show their handles and
  // pencils instead.
  const [isEditing, setIsEditing] = useState(false)
  const { searchKey, headerSearchBarOptions } = useNetworkSearchBar()
  const { wallet, account, indexedAccount, network } = useActiveAccount({ num }).activeAccount
  const owner = { walletId: wallet?.id, accountId: account?.id, indexedAccountId: indexedAccount?.id }
  // The ids stand one by one in the list, because `owner` is a new object on each render and would
  // look like a change every time.
  const { result: networks, run } = usePromiseResult(
    () => loadAccountNetworks({ ...owner, networkIds }),
    [owner.walletId, owner.accountId, owner.indexedAccountId, networkIds],
  )
  const refresh = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.AddedCustomNetwork, refresh)
  // The order of several, or what the user added.
  const hasAnythingToEdit =
    networks &&
    (networks.frequentlyUsedItems.length > 1 ||
      networks.networks.some(({ isCustomNetwork }) => isCustomNetwork))

  // `isEditing` alone keeps the button in the header. Otherwise, once the last custom network is
  // deleted and no two networks are left to order, the button would go and the page would be stuck
  // in editing. The row for all networks is hidden during a search, as it doesn't take part in it.
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.global_networks })}
        headerSearchBarOptions={headerSearchBarOptions}
        headerRight={() =>
          (isEditing || hasAnythingToEdit) && (
            <Button size="small" variant="tertiary" onPress={() => setIsEditing(!isEditing)}>
              {formatMessage({ id: isEditing ? ETranslations.global_done : ETranslations.global_edit })}
            </Button>
          )
        }
      />
      <Page.Body>
        {networks && (
          <EditableChainSelectorContext
            value={{
              networkId: network?.id,
              isEditing,
              networkValues: networks.networkValues,
              partNetworkIds: networks.partNetworkIds,
              currency: networks.currency,
              onPressItem,
              // Rows know just their network. The refresh is added here, so that a change reloads
              // the list in which they stand.
              onEditCustomNetwork: (custom) => onEditCustomNetwork(custom, refresh),
            }}
          >
            <ChainSelectorContent
              account={networks}
              searchKey={searchKey}
              header={
                networks.allNetworkItem && !searchKey ? (
                  <AllNetworksHeader owner={owner} network={networks.allNetworkItem} />
                ) : null
              }
              footer={
                <ListItem
                  icon="PlusLargeOutline"
                  title={formatMessage({ id: ETranslations.settings_add_network })}
                  mt="$2"
                  onPress={onAddCustomNetwork}
                />
              }
            />
          </EditableChainSelectorContext>
        )}
      </Page.Body>
    </Page>
  )
}
