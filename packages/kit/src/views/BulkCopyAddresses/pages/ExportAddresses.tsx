/*
 * Shows the exported addresses with the wallet's name and their count, and offers them as copied
 * text or as a CSV file. The accounts arrive in the route params, so nothing is derived here; the
 * wallet is fetched for its name alone. listExported turns the accounts into items, which feed the
 * list and the copied text, while the file gets the address items only.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  Alert,
  ListView,
  Page,
  SectionHeader,
  SizableText,
  useClipboard,
  XStack,
  YStack,
} from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useWalletName } from '@kit/hooks/useWalletName'
import { exportCSV } from '@kit/utils/exportCSV'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalBulkCopyAddressesRoutes, ModalBulkCopyAddressesParamList } from '@shared/routes'
import { listExported, toExportedText, type ExportedItem } from '../listExported'

type Route = EModalBulkCopyAddressesRoutes.ExportAddressesModal

function ExportedRow({ item }: { item: ExportedItem }) {
  // The blank line matters for the copied text; on screen the section headers already part the
  // blocks.
  if (item.type === 'blankLine') return null
  if (item.type === 'title') return <SectionHeader title={item.title} />
  return (
    <YStack px="$5" py="$2">
      <SizableText size="$bodyMdMedium">{item.accountName}</SizableText>
      <Address address={item.address} color="$textSubdued" />
    </YStack>
  )
}

/** The addresses, to be copied or saved. */
export default function ExportAddresses() {
  const intl = useIntl()
  const { copyText } = useClipboard()
  const { params } = useAppRoute<ModalBulkCopyAddressesParamList, Route>()
  // NumberRange does not pass exportWithoutDevice, so the warning below appears only after the
  // device was skipped in ExistingAccounts.
  const { walletId, networkId, networkAccountsByDeriveType, parentWalletName, exportWithoutDevice } = params
  const { result: wallet } = usePromiseResult(
    () => backgroundApiProxy.serviceAccount.getWalletSafe({ walletId }),
    [walletId],
  )
  const walletName = useWalletName(wallet)
  // Kept between renders, so that the arrival of the wallet's name does not build the list again.
  const items = useMemo(
    () => listExported(networkAccountsByDeriveType, intl),
    [networkAccountsByDeriveType, intl],
  )
  // Titles and blank lines are left out and the type field is removed, so a row holds address,
  // accountName and deriveType. Two types with 3 accounts each make 10 items but 6 rows, and 6 is
  // the count shown in the header.
  const rows = items.flatMap(({ type, ...row }) => (type === 'address' ? [row] : []))
  // Positions serve as keys because blank lines have nothing of their own to tell them apart. A
  // missing wallet name is filtered out before joining, so no stray separator is left. The
  // footer's cancel slot holds the download.
  return (
    <Page>
      <Page.Header title={intl.formatMessage({ id: ETranslations.wallet_copy_addresses })} />
      <Page.Body>
        <ListView
          flex={1}
          data={items}
          estimatedItemSize={64}
          keyExtractor={(_, at) => String(at)}
          renderItem={({ item }) => <ExportedRow item={item} />}
          ListHeaderComponent={
            <YStack px="$5" pb="$3" gap="$4">
              <XStack alignItems="center" gap="$3">
                <NetworkAvatar networkId={networkId} size="$10" />
                <YStack flex={1}>
                  <SizableText size="$bodyLgMedium" numberOfLines={1}>
                    {[parentWalletName, walletName].filter(Boolean).join(' · ')}
                  </SizableText>
                  <SizableText size="$bodyMd" color="$textSubdued">
                    {intl.formatMessage({ id: ETranslations.global_count_addresses }, { count: rows.length })}
                  </SizableText>
                </YStack>
              </XStack>
              {exportWithoutDevice && (
                <Alert
                  type="warning"
                  icon="ErrorOutline"
                  title={intl.formatMessage({ id: ETranslations.global_receive_address_confirmation_desc })}
                />
              )}
            </YStack>
          }
        />
      </Page.Body>
      <Page.Footer
        onCancelText={intl.formatMessage({ id: ETranslations.global_download })}
        onCancel={() => tryWithToast(() => exportCSV({ data: rows, fileName: `addresses-${networkId}.csv` }))}
        onConfirmText={intl.formatMessage({ id: ETranslations.wallet_copy_addresses_all })}
        onConfirm={() => copyText(toExportedText(items))}
      />
    </Page>
  )
}
