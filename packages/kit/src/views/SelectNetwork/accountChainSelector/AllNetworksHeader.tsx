/*
 * Shows the row for all networks and, if the owner has a wallet, a button to the page that manages
 * them. The button is a child of `EditableListItem`, which leaves it out while the list is edited.
 * Changes are announced on the event bus, so this row needs no handler from its parents.
 */
import { useIntl } from 'react-intl'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EChainSelectorPages, type ChainSelectorParamList } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { EditableListItem } from './EditableListItem'

type AllNetworksHeaderProps = {
  network: ServerNetwork
  owner: { walletId?: string; accountId?: string; indexedAccountId?: string }
}

/** All networks at once, and the way to the page that says which those are. */
export function AllNetworksHeader({ network, owner }: AllNetworksHeaderProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ChainSelectorParamList>()
  const { walletId } = owner
  // Takes the id as an argument since `owner.walletId` may be undefined. The check around the
  // button has ruled that out, and the checked id replaces the optional one.
  const manage = (ownWalletId: string) =>
    navigation.push(EChainSelectorPages.AllNetworksManager, {
      ...owner,
      walletId: ownWalletId,
      onNetworksChanged: () => appEventBus.emit(EAppEventBusNames.AccountDataUpdate),
    })
  return (
    <EditableListItem network={network}>
      {walletId && (
        <ListItem.IconButton
          icon="SliderHorOutline"
          title={formatMessage({ id: ETranslations.all_networks_manage })}
          onPress={() => manage(walletId)}
        />
      )}
    </EditableListItem>
  )
}
