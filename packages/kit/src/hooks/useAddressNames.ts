import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { createSharedLookup } from './sharedLookup/createSharedLookup'
import { useSharedLookup } from './sharedLookup/useSharedLookup'

type Address = { networkId: string; address: string }

const names = createSharedLookup({
  keyOf: ({ networkId, address }: Address) => `${networkId}_${address}`,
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

/** What the user calls an address: by the address book, and by the own account that it belongs to. */
export function useAddressNames({ networkId = '', address = '' }: Partial<Address>): {
  addressBookName?: string
  walletAccountName?: string
  walletAccountId?: string
} {
  const query = useMemo(
    () => (networkId && address ? { networkId, address } : undefined),
    [networkId, address],
  )
  return useSharedLookup(names, query) ?? {}
}
