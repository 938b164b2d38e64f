/*
 * Puts a button in the header that opens a popover with one row per tab: its network, its name
 * and, where there is one, its contract address. A row needs no more than that, so tokens the
 * account doesn't hold are listed as well. A press on the address copies it, and a second button
 * leads to the explorer if the network has one.
 */
import { useIntl } from 'react-intl'
import {
  Button,
  HeaderIconButton,
  IconButton,
  Popover,
  SizableText,
  useClipboard,
  usePopoverContext,
  XStack,
  YStack,
} from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'
import { useHasExplorer } from '@kit/hooks/useHasExplorer'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { openTokenDetailsUrl } from '@kit/utils/openExplorer'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AnyTokenTab } from './TokenTab'

function ContractRow({ name, networkId, token: { address } }: AnyTokenTab) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  // For the eye alone: it is shortened in the button, while copying and the explorer use the raw
  // address.
  const shownAddress = useDisplayAddress({ networkId, address })
  const hasExplorer = useHasExplorer({ networkId })
  const { closePopover } = usePopoverContext()
  const openExplorer = async () => {
    // The popover is closed, and that is waited for, before the explorer opens. The call is
    // optional because the context may have no closePopover.
    await closePopover?.()
    await openTokenDetailsUrl({ networkId, tokenAddress: address })
  }
  return (
    <XStack alignItems="center" gap="$3" px="$5" py="$2" minHeight={56}>
      <NetworkAvatar networkId={networkId} size="$8" />
      <SizableText flex={1} size="$bodyLgMedium" numberOfLines={1}>
        {name}
      </SizableText>
      {address && (
        <>
          <Button size="small" variant="tertiary" iconAfter="Copy3Outline" onPress={() => copyText(address)}>
            {accountHelpers.shortenAddress({ address: shownAddress })}
          </Button>
          {hasExplorer && (
            <IconButton
              icon="OpenOutline"
              size="small"
              variant="tertiary"
              title={formatMessage({ id: ETranslations.global_view_in_blockchain_explorer })}
              onPress={openExplorer}
            />
          )}
        </>
      )}
    </XStack>
  )
}

/** The contracts of an asset on all its networks. */
export function ContractAddresses({ tabs }: { tabs: AnyTokenTab[] }) {
  const { formatMessage } = useIntl()
  // The first tab's network decides the wording for all rows. With no tabs or no settings yet, the
  // title speaks of a contract address.
  const { hasAssetIds } = useVaultSettings({ networkId: tabs[0]?.networkId }) ?? {}
  const title = formatMessage({
    id: hasAssetIds ? ETranslations.manage_token_asset_id : ETranslations.global_contract_address,
  })
  // The tab's name is the key of its row, so names have to differ within the list.
  return (
    <Popover
      title={title}
      placement="bottom-end"
      floatingPanelProps={{ width: 320, maxHeight: 372 }}
      renderTrigger={<HeaderIconButton icon="InfoCircleOutline" title={title} />}
      renderContent={
        <YStack pb="$4">
          {tabs.map((tab) => (
            <ContractRow key={tab.name} {...tab} />
          ))}
        </YStack>
      }
    />
  )
}
