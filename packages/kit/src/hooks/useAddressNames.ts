import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { createSharedLookup } from './sharedLookup/createSharedLookup'
import { useSharedLookup } from './sharedLookup/useSharedLookup'

type Address = { networkId: string; address: string; accountId?: string }

const names = createSharedLookup({
  keyOf: ({ networkId, address, accountId = '' }: Address) => `${networkId}_${address}_${accountId}`,
  find: (query) =>
    backgroundApiProxy.serviceAccountProfile.queryAddress({
      ...query,
      enableAddressBook: true,
      enableWalletName: true,
      skipValidateAddress: true,
    }),
  changes: [
    EAppEventBusNames.WalletUpdate,
    EAppEventBusNames.AccountUpdate,
    EAppEventBusNames.AddressBookUpdate,
  ],
  beforeRefresh: () => backgroundApiProxy.serviceAccount.clearAccountNameFromAddressCache(),
})

/**
 * What the user calls an address: by the address book, and by the own account that it belongs to. Where several
 * wallets have it, the one of `accountId` is meant.
 */
export function useAddressNames({ networkId = '', address = '', accountId }: Partial<Address>): {
  addressBookName?: string
  walletAccountName?: string
  walletAccountId?: string
} {
  const query = useMemo(
    () => (networkId && address ? { networkId, address, accountId } : undefined),
    [networkId, address, accountId],
  )
  return useSharedLookup(names, query) ?? {}
}
