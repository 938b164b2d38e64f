/*
 * Lists the ways to receive: from a wallet, and from an exchange where that makes sense. The first
 * option runs useReceive; the second depends on an asynchronous look at the networks and on the
 * vault settings. Until that look has an answer, the exchange option is absent.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { YStack } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { ExchangeOption } from './ExchangeOption'
import { ReceiveOptions } from './ReceiveOptions'
import { useReceive } from './useReceive'

export function ReceiveSelectorContent() {
  const intl = useIntl()
  const receive = useReceive()
  const { network, vaultSettings } = useActiveAccount({ num: 0 }).activeAccount
  const { id: networkId, isAllNetworks } = network ?? {}
  // None pays out test coins.
  const { result: hasExchanges } = usePromiseResult(async () => {
    // The entry for all networks is left out because it would count as a match by itself when that
    // entry is active.
    const query = { excludeAllNetworkItem: true, excludeTestNetwork: true }
    const { networks } = await backgroundApiProxy.serviceNetwork.getAllNetworks(query)
    // With all networks active, one remaining network is enough; otherwise the active one must be
    // in the list. An empty list gives false in both cases.
    return networks.some(({ id }) => isAllNetworks || id === networkId)
  }, [networkId, isAllNetworks])
  return (
    <YStack gap="$3" py="$2">
      <ReceiveOptions
        icon="QrCodeOutline"
        title={intl.formatMessage({ id: ETranslations.receive_from_wallet })}
        subtitle={intl.formatMessage({ id: ETranslations.receive_from_wallet_desc })}
        onPress={receive}
      />
      {/* Some accounts are keys alone: no exchange pays to them. */}
      {hasExchanges && !vaultSettings?.disabledSendAction && <ExchangeOption />}
    </YStack>
  )
}
