/*
 * Lists the address types of one account on one network as radio rows and gives the chosen one to
 * `onSelect`. The rows come from the background through `loadTypes`. Pressing a type that has an
 * account goes straight to `choose`; pressing one without starts its creation, after which the
 * list is loaded again and the new entry takes the same way through `choose`.
 */
import { YStack } from '@components/index'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useCreateAddress } from '@kit/components/AccountSelector/useCreateAddress'
import { useHelpLink } from '@kit/hooks/useHelpLink'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DerivedAccount } from '@shared/types/derivedAccount'
import type { FetchHolding } from './AddressTypeHolding'
import { AddressTypeSelectorItem } from './AddressTypeSelectorItem'
import { SelectorTitle } from './SelectorTitle'

export type AddressTypeListProps = {
  walletId: string
  networkId: string
  /** Empty where the account stands alone. */
  indexedAccountId: string
  activeDeriveType?: string
  /** Tells what each type has, where that matters. */
  fetchHolding?: FetchHolding
  /** Gets an account that exists. */
  onSelect: (choice: DerivedAccount) => unknown
  closePopover: () => Promise<void>
}

const loadTypes = async (query: {
  networkId: string
  indexedAccountId: string
}): Promise<DerivedAccount[]> => {
  const { serviceAccount } = backgroundApiProxy
  return (await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes(query)).networkAccounts
}

export function AddressTypeList({
  walletId,
  networkId,
  indexedAccountId,
  activeDeriveType,
  fetchHolding,
  onSelect,
  closePopover,
}: AddressTypeListProps) {
  const bitcoinHelp = useHelpLink({ path: 'articles/11461370' })
  // Until the first answer the list is empty, and only the title shows.
  const { result: items = [] } = usePromiseResult(
    () => loadTypes({ networkId, indexedAccountId }),
    [networkId, indexedAccountId],
  )
  // The popover is closed before the choice is passed on, and `onSelect` waits for that. If
  // closing fails, nothing is selected.
  const choose = async (choice: DerivedAccount) => {
    await closePopover()
    await onSelect(choice)
  }
  const { create, isCreating } = useCreateAddress({
    onCreated: async ({ deriveType }) => {
      // Asks the background anew, because `items` was loaded before the creation and its entry
      // still has no account. The entry is found by its type: after creating BIP86, the one with
      // `deriveType` 'BIP86'.
      const created = (await loadTypes({ networkId, indexedAccountId })).find(
        (item) => item.deriveType === deriveType,
      )
      // Without an account in the fresh list nothing is chosen, and the popover stays open.
      if (created?.account) await choose(created)
    },
  })
  // One creation disables all rows, so no other type can be chosen or created before it has ended.
  // The spinner still shows only on the row concerned.
  const isBusy = items.some(({ deriveType }) => isCreating({ networkId, deriveType }))
  return (
    <YStack pb="$3">
      <SelectorTitle
        helpLink={networkHelpers.isBTCNetwork(networkId) ? bitcoinHelp : undefined}
        closePopover={closePopover}
      />
      <YStack role="radiogroup">
        {items.map((item) => {
          // A type without an account isn't marked as active even if its `deriveType` is the
          // active one, since it has no address that could be in use.
          const { deriveType, account } = item
          return (
            <AddressTypeSelectorItem
              key={deriveType}
              data={item}
              isActive={account !== undefined && deriveType === activeDeriveType}
              isCreating={isCreating({ networkId, deriveType })}
              disabled={isBusy}
              fetchHolding={fetchHolding}
              onPress={() =>
                account ? choose(item) : create({ walletId, indexedAccountId, networkId, deriveType })
              }
            />
          )
        })}
      </YStack>
    </YStack>
  )
}
