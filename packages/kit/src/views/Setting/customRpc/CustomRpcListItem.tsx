import { useIntl } from 'react-intl'
import { ActionList, SizableText, Switch, XStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { urlHelpers } from '@shared/links/urlHelpers'
import { deleteCustomRpc, switchCustomRpc } from './changeCustomRpc'
import { CustomRpcSpeed } from './CustomRpcSpeed'
import type { ListedCustomRpc } from './loadCustomRpcs'
import { showCustomRpcForm } from './showCustomRpcForm'

export function CustomRpcListItem({ customRpc }: { customRpc: ListedCustomRpc }) {
  const { formatMessage } = useIntl()
  const { network, ...stored } = customRpc
  const { networkId, rpc, enabled } = stored

  return (
    <ListItem
      renderAvatar={<NetworkAvatar networkId={networkId} size="$8" />}
      title={network.name}
      subtitle={
        <XStack alignItems="center" gap="$2">
          {enabled && <CustomRpcSpeed networkId={networkId} rpcUrl={rpc} />}
          <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1} flexShrink={1}>
            {urlHelpers.getHostNameFromUrl({ url: rpc })}
          </SizableText>
        </XStack>
      }
    >
      <Switch
        size="small"
        aria-label={network.name}
        value={enabled}
        onChange={(isOn) => void tryWithToast(() => switchCustomRpc({ networkId, enabled: isOn }))}
      />
      <ActionList
        title={network.name}
        items={[
          {
            icon: 'EditOutline',
            label: formatMessage({ id: ETranslations.global_edit }),
            onPress: () => showCustomRpcForm({ networks: [network], current: stored }),
          },
          {
            icon: 'DeleteOutline',
            label: formatMessage({ id: ETranslations.global_delete }),
            destructive: true,
            onPress: () => tryWithToast(() => deleteCustomRpc(stored)),
          },
        ]}
        renderTrigger={
          <ListItem.IconButton
            icon="DotHorOutline"
            title={formatMessage({ id: ETranslations.global_more })}
          />
        }
      />
    </ListItem>
  )
}
