/*
 * Draws one row in the list of connected sites: the site's mark, the accounts it sees and a button
 * that ends the connection. The storage type decides what is drawn. For a WalletConnect session
 * the accounts come from SessionAccounts; for other connections each entry of connectionMap
 * becomes a ConnectedAccount. Disconnecting goes to the background service, and the row doesn't
 * take itself away: it stays until the parent stops passing the site.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ConnectionAccountInfo } from '@background/dbs/simple/dappConnectionSlots'
import type { ConnectedSiteItem } from '@background/services/dapp/connections/getAllConnectedList'
import { Button, SizableText, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { DAppSiteMark } from '@kit/components/DappRequest'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useAddressNames } from '@kit/hooks/useAddressNames'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { SessionAccounts } from '../session/SessionAccounts'

/**
 * The name line is left out while there is no walletAccountName, so an account can be told by its
 * short address alone.
 */
function ConnectedAccount({ networkId, address }: ConnectionAccountInfo) {
  const { walletAccountName } = useAddressNames({ networkId, address })
  return (
    <XStack gap="$2" alignItems="center">
      <NetworkAvatar networkId={networkId} size="$6" />
      <YStack flex={1} minWidth={0}>
        {walletAccountName && <SizableText size="$bodyMd">{walletAccountName}</SizableText>}
        <Address isShort size="$bodySm" address={address} networkId={networkId} />
      </YStack>
    </XStack>
  )
}

/** What a site sees, and the way to end it. */
export function ConnectedSite(site: ConnectedSiteItem) {
  const { origin, storageType, connectionMap } = site
  const isSession = storageType === 'walletConnect'
  const { formatMessage } = useIntl()
  const [isEnding, setIsEnding] = useState(false)
  const disconnect = async () => {
    setIsEnding(true)
    const { serviceDApp } = backgroundApiProxy
    // Origin and storage type together tell which connection ends. The list builds its row keys
    // from the same pair, so an origin connected in two ways has two rows, and this button ends
    // one of them.
    await tryWithToast(() => serviceDApp.disconnectWebsite({ origin, storageType, entry: 'ConnectionList' }))
    // The row may still be there after the call. Without this line its button would go on loading.
    setIsEnding(false)
  }
  return (
    <YStack
      role="listitem"
      gap="$3"
      p="$4"
      borderWidth={1}
      borderColor="$borderSubdued"
      borderRadius="$4"
      testID="connected-site"
    >
      <DAppSiteMark origin={origin} />
      {isSession && <SessionAccounts {...site} />}
      <XStack flexWrap="wrap" gap="$3" alignItems="center">
        <YStack flexGrow={1} flexShrink={1} flexBasis={160} minWidth={0} gap="$3">
          {isSession ? (
            <SizableText size="$bodyMd" color="$textSubdued">
              WalletConnect
            </SizableText>
          ) : (
            Object.entries(connectionMap).map(([num, account]) => <ConnectedAccount key={num} {...account} />)
          )}
        </YStack>
        <Button size="small" ml="auto" hitSlop={8} loading={isEnding} onPress={disconnect}>
          {formatMessage({ id: ETranslations.explore_disconnect })}
        </Button>
      </XStack>
    </YStack>
  )
}
