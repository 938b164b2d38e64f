/*
 * Says that there is no address on the given network and, where possible, offers a button to
 * create one. The derive type is worked out first, and the same value goes to both `isCreating`
 * and `create`, so the button shows the progress of its own request. `onCreated` is handed to the
 * hook that does the creating.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, SizableText, YStack } from '@components/index'
import { useCreateAddress } from '@kit/components/AccountSelector/useCreateAddress'
import { useNetwork } from '@kit/hooks/useNetwork'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'

/** For a wallet that has no address on the product's network yet. */
export function CreateAddressCard({ networkId, onCreated }: { networkId: string; onCreated: () => unknown }) {
  const { formatMessage } = useIntl()
  const { wallet, indexedAccount } = useActiveAccount({ num: 0 }).activeAccount
  const network = useNetwork({ networkId })
  const { create, isCreating } = useCreateAddress({ onCreated })
  // Until the lookup resolves, `default` is used. The lookup runs again when `networkId` changes.
  const { result: deriveType = 'default' } = usePromiseResult(
    () =>
      // Of Bitcoin's addresses, providers take these alone.
      networkHelpers.isBTCNetwork(networkId)
        ? 'BIP86'
        : backgroundApiProxy.serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId }),
    [networkId],
  )
  // Must stay below the hooks, which React needs in the same order on every render. With a wallet
  // but no indexed account the text is shown without the button, because `create` needs that
  // account's id.
  if (!wallet) return null
  return (
    <YStack gap="$3" p="$4" bg="$bgSubdued" borderRadius="$3" alignItems="flex-start">
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.swap_page_no_address }, { network: network?.name ?? '' })}
      </SizableText>
      {indexedAccount && (
        <Button
          size="small"
          loading={isCreating({ networkId, deriveType })}
          onPress={() =>
            create({ walletId: wallet.id, indexedAccountId: indexedAccount.id, networkId, deriveType })
          }
        >
          {formatMessage({ id: ETranslations.global_create_address })}
        </Button>
      )}
    </YStack>
  )
}
