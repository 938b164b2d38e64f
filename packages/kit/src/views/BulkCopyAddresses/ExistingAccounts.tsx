/*
 * Shows how many accounts a wallet has for each address type on one network, and exports their
 * addresses. The loaded accounts feed the summary, the state of the buttons and the export. For a
 * hardware wallet the export goes through planExistingAccounts, deriveAccounts and
 * keepExistingAccounts, unless the user chooses to go on without the device; other wallets export
 * what was loaded. Both ways end on the export page.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Empty, Page, SizableText, Skeleton, XStack, YStack } from '@components/index'
import { toAddressTypeLabel } from '@kit/components/AddressTypeSelector/toAddressTypeLabel'
import { EmptyFailure } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useNetwork } from '@kit/hooks/useNetwork'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalBulkCopyAddressesRoutes, type ModalBulkCopyAddressesParamList } from '@shared/routes'
import type { WalletAccountsByDeriveType } from '@shared/types/walletAccountsByDeriveType'
import { deriveAccounts } from './deriveAccounts'
import { keepExistingAccounts, planExistingAccounts } from './existingAccounts'
import type { BulkCopyTarget } from './useBulkCopyTarget'

const placeholders = [0, 1, 2]

/** How many accounts the wallet has on the network. */
function Summary({ accounts, networkId }: { accounts: WalletAccountsByDeriveType; networkId: string }) {
  const intl = useIntl()
  const network = useNetwork({ networkId })
  const types = Object.entries(accounts)
  if (types.length === 0) {
    return <Empty icon="SearchOutline" title={intl.formatMessage({ id: ETranslations.global_no_results })} />
  }
  // The label is taken from the first account of the type; where it comes out empty, the network's
  // name stands in for it.
  return types.map(([deriveType, items]) => (
    <ListItem key={deriveType} title={toAddressTypeLabel(items[0]?.deriveInfo ?? {}, intl) || network?.name}>
      <SizableText size="$bodyMd" color="$textSubdued">
        {intl.formatMessage({ id: ETranslations.global_number_accounts }, { number: items.length })}
      </SizableText>
    </ListItem>
  ))
}

/** A device derives the addresses once more: what the app has stored could have been changed. */
export function ExistingAccounts({ target }: { target: BulkCopyTarget }) {
  const intl = useIntl()
  const navigation = useAppNavigation<ModalBulkCopyAddressesParamList>()
  const { walletId, networkId, parentWalletName } = target
  const hasDevice = accountHelpers.isHwWallet({ walletId })
  const {
    result: existing,
    isLoading,
    run,
  } = usePromiseResult(
    () => backgroundApiProxy.serviceAccount.getWalletAccountsByDeriveType({ walletId, networkId }),
    [walletId, networkId],
    { watchLoading: true, undefinedResultIfError: true },
  )

  const deriveExisting = async (accounts: WalletAccountsByDeriveType) => {
    const { indexes, customNetworks } = planExistingAccounts({ existing: accounts, networkId })
    // Indexes are crossed with address types. Accounts 0 and 3 of type A plus account 0 of type B
    // give 2 indexes times 2 types, so 4 addresses are derived for 3 accounts, and the progress
    // total has to be 4 as well.
    const addressCount = indexes.length * customNetworks.length
    const derived = await deriveAccounts({
      navigation,
      addressCount,
      batch: {
        mode: 'normal',
        saveToCache: false,
        params: {
          walletId,
          networkId,
          deriveType:
            (await backgroundApiProxy.serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ??
            'default',
          saveToDb: false,
          indexes,
          showUIProgress: true,
          errorMessage: intl.formatMessage({ id: ETranslations.global_bulk_copy_addresses_loading_error }),
          customNetworks,
          hideCheckingDeviceLoading: true,
          progressTotalCount: addressCount,
        },
      },
    })
    // When the user has stopped the run, undefined is passed on and exportAccounts ends without
    // navigating. Otherwise the surplus of the crossing is filtered out here.
    return derived && keepExistingAccounts({ derived, existing: accounts })
  }
  const exportAccounts = ({ exportWithoutDevice = false } = {}) =>
    tryWithToast(async () => {
      // If the accounts have not been loaded, this is undefined whichever branch applies, and the
      // check below ends the export.
      const accounts =
        existing && hasDevice && !exportWithoutDevice ? await deriveExisting(existing) : existing
      if (!accounts) return
      navigation.push(EModalBulkCopyAddressesRoutes.ExportAddressesModal, {
        walletId,
        networkId,
        networkAccountsByDeriveType: accounts,
        parentWalletName,
        exportWithoutDevice,
      })
    })
  // Exporting without the device takes a second confirmation, so the footer button only opens this
  // dialog.
  const confirmWithoutDevice = () =>
    Dialog.show({
      icon: 'ErrorOutline',
      tone: 'warning',
      title: intl.formatMessage({ id: ETranslations.global_receive_address_confirmation }),
      description: intl.formatMessage({ id: ETranslations.global_receive_address_confirmation_desc }),
      onConfirmText: intl.formatMessage({ id: ETranslations.global_receive_address_confirmation_button }),
      confirmButtonProps: { variant: 'secondary' },
      // The flag skips deriveExisting and also travels to the export page, which shows a warning
      // for it.
      onConfirm: () => exportAccounts({ exportWithoutDevice: true }),
    })

  // False while loading, after a failed load and for a wallet without address types, so neither
  // export button can be pressed then.
  const hasAccounts = existing !== undefined && Object.keys(existing).length > 0
  // The footer's cancel slot serves as a second way to export. It is spread in for hardware
  // wallets only, as the others have no device to skip.
  const withoutDevice = {
    onCancelText: intl.formatMessage({ id: ETranslations.global_receive_address_confirmation_button }),
    cancelButtonProps: { disabled: !hasAccounts },
    onCancel: confirmWithoutDevice,
  }
  // Three states that exclude each other: accounts, a load that ended without a result, and
  // skeleton rows. Loading is compared with false because it may still be undefined before the
  // first load starts, and that must show skeletons and not the failure.
  return (
    <>
      {existing && <Summary accounts={existing} networkId={networkId} />}
      {!existing && isLoading === false && <EmptyFailure onRetry={run} />}
      {!existing && isLoading !== false && (
        <YStack aria-busy px="$5">
          {placeholders.map((row) => (
            <XStack key={row} alignItems="center" justifyContent="space-between" minHeight={48}>
              <Skeleton.BodyLg />
              <Skeleton.BodyMd />
            </XStack>
          ))}
        </YStack>
      )}
      <Page.Footer
        onConfirmText={intl.formatMessage({ id: ETranslations.global_continue })}
        confirmButtonProps={{ disabled: !hasAccounts }}
        onConfirm={() => exportAccounts()}
        {...(hasDevice && withoutDevice)}
      />
    </>
  )
}
