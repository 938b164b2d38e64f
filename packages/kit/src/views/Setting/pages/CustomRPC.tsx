/*
 * Lists the networks that have a custom RPC and lets the user add one to a network still without
 * it. Everything on the page comes from one load, which gives both the existing entries and the
 * networks open for a new one. Until it is done, neither list, empty state nor add button shows.
 */
import { useIntl } from 'react-intl'
import { Divider, Empty, HeaderIconButton, Page, SizableText } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { CustomRpcListItem } from '../customRpc/CustomRpcListItem'
import { loadCustomRpcs } from '../customRpc/loadCustomRpcs'
import { showCustomRpcForm } from '../customRpc/showCustomRpcForm'

export default function CustomRPC() {
  const { formatMessage } = useIntl()
  const { result, run } = usePromiseResult(loadCustomRpcs, [])
  // A network added elsewhere changes what can be offered, so the lists are loaded again. The
  // wrapper keeps whatever the event carries from reaching `run` as an argument.
  useAppEvent(EAppEventBusNames.AddedCustomNetwork, () => run())

  const addText = formatMessage({ id: ETranslations.custom_rpc_cta_label })
  // Does nothing before the first load, as the form needs the open networks.
  const add = () => result && showCustomRpcForm({ networks: result.openNetworks })
  // The button in the header needs at least one entry, because the empty state has an add button
  // of its own. With 2 entries and no open network, it is absent as well.
  const canAddMore = result && result.customRpcs.length > 0 && result.openNetworks.length > 0
  return (
    <Page scrollEnabled>
      <Page.Header
        title={formatMessage({ id: ETranslations.settings_custom_rpc })}
        headerRight={() =>
          canAddMore && <HeaderIconButton icon="PlusLargeOutline" title={addText} onPress={add} />
        }
      />
      <Page.Body pb="$5">
        <SizableText size="$bodyMd" color="$textSubdued" px="$5" pb="$4">
          {formatMessage({ id: ETranslations.custom_rpc_desc })}
        </SizableText>
        <Divider mx="$5" mb="$2" />
        {result?.customRpcs.map((customRpc) => (
          <CustomRpcListItem key={customRpc.networkId} customRpc={customRpc} />
        ))}
        {result?.customRpcs.length === 0 && (
          <Empty
            flex={1}
            icon="BezierNodesOutline"
            title={formatMessage({ id: ETranslations.custom_rpc_empty_title })}
            buttonProps={{ children: addText, onPress: add }}
          />
        )}
      </Page.Body>
    </Page>
  )
}
