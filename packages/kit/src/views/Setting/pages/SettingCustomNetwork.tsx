/*
 * Lists the custom networks and opens the form to add or edit one. Both ways lead to the same
 * modal screen and differ in the params they pass. The list is loaded on opening and again when
 * the event bus tells of an added network, since the form is a separate screen that can't refresh
 * this one directly.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, HeaderIconButton, Page } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { describeCustomNetwork } from '@kit/views/SelectNetwork/customNetwork/describeCustomNetwork'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EChainSelectorPages, EModalRoutes, type AddCustomNetworkParams } from '@shared/routes'

/** The networks that the user added. */
export default function SettingCustomNetwork() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { result: networks, run } = usePromiseResult(
    () => backgroundApiProxy.serviceCustomRpc.getAllCustomNetworks(),
    [],
  )
  // The wrapper keeps the event's payload from being passed to run as an argument.
  useAppEvent(EAppEventBusNames.AddedCustomNetwork, () => run())

  // Typed params keep the add and edit paths on the same contract with the form.
  const open = (params: AddCustomNetworkParams) =>
    navigation.pushModal(EModalRoutes.ChainSelectorModal, {
      screen: EChainSelectorPages.AddCustomNetwork,
      params,
    })
  const add = () => open({ state: 'add' })
  const addText = formatMessage({ id: ETranslations.settings_add_network })
  // The button in the header and the one in the empty view never show together. While the list is
  // undefined the header has its plus button, because undefined is not 0; with no networks only
  // the empty view offers it. A row's press first waits for the network's description, which
  // serves as the form's params, so the modal opens after that.
  return (
    <Page scrollEnabled>
      <Page.Header
        title={formatMessage({ id: ETranslations.settings_custom_networks })}
        headerRight={() =>
          networks?.length !== 0 && <HeaderIconButton icon="PlusLargeOutline" title={addText} onPress={add} />
        }
      />
      <Page.Body py="$2">
        {networks?.map((network) => (
          <ListItem
            key={network.id}
            renderAvatar={<NetworkAvatar networkId={network.id} size="$8" />}
            title={network.name}
            subtitle={network.symbol}
            drillIn
            onPress={async () => open(await describeCustomNetwork(network))}
          />
        ))}
        {networks?.length === 0 && (
          <Empty
            flex={1}
            icon="BranchesOutline"
            title={formatMessage({ id: ETranslations.settings_custom_networks_empty })}
            description={formatMessage({ id: ETranslations.settings_custom_networks_empty_desc })}
            buttonProps={{ children: addText, onPress: add }}
          />
        )}
      </Page.Body>
    </Page>
  )
}
