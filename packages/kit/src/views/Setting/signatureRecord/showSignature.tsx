/*
 * Opens a dialog with the details of one signature. The caller hands over the whole record; the
 * rows for message, transaction and network appear only if the record has them. As this is a plain
 * function and not a component, it can't use hooks and takes its translations from appLocale.
 */
import { Dialog, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { openExplorerAddressUrl, openTransactionDetailsUrl } from '@kit/utils/openExplorer'
import { formatDate } from '@shared/helpers/formatDate'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SignatureFacts } from './SignatureCard'

/**
 * An empty message still gets its row, because only undefined leaves it out, whereas an empty hash
 * counts as none.
 */
type Signature = SignatureFacts & { message?: string; hash?: string }

/** All that was kept of a signature, to be read whole and copied. */
export function showSignature({ message, hash, ...record }: Signature): void {
  const { title, address, networkId, network, createdAt } = record
  const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })
  // The network may be missing or have no explorer. The address and the hash can then still be
  // copied, but get no link.
  const hasExplorer = Boolean(network?.explorerURL)
  Dialog.show({
    title,
    description: formatDate(createdAt),
    showFooter: false,
    renderContent: (
      <YStack gap="$2">
        {message !== undefined && (
          <InfoItem label={format(ETranslations.message_signing_message)} renderContent={message} showCopy />
        )}
        <InfoItem
          label={format(ETranslations.global_address)}
          renderContent={<Address address={address} networkId={networkId} />}
          copyValue={address}
          showCopy
          openWithUrl={hasExplorer ? () => openExplorerAddressUrl({ networkId, address }) : undefined}
        />
        {hash && (
          <InfoItem
            label={format(ETranslations.history_transaction_id)}
            renderContent={hash}
            showCopy
            openWithUrl={hasExplorer ? () => openTransactionDetailsUrl({ networkId, txid: hash }) : undefined}
          />
        )}
        {network && <InfoItem label={format(ETranslations.global_network)} renderContent={network.name} />}
      </YStack>
    ),
  })
}
