/*
 * Keeps the address being created in state, which marks its row as busy and turns further requests
 * away. The caller's reload is awaited before the state is cleared, so the row stays busy until
 * the list is fresh.
 */
import { useState } from 'react'
import { useAccountSelectorCreateAddress } from '@kit/components/AccountSelector'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'

type WantedAddress = { walletId: string; indexedAccountId: string; networkId: string; deriveType: string }

/** Creates one address after another, and tells for which row. */
export function useCreateAddress({ onCreated }: { onCreated: () => unknown }) {
  const { createAddress } = useAccountSelectorCreateAddress()
  const [wanted, setWanted] = useState<WantedAddress>()
  return {
    isCreating: ({ networkId, deriveType }: Pick<WantedAddress, 'networkId' | 'deriveType'>) =>
      wanted?.networkId === networkId && wanted.deriveType === deriveType,
    create: async (account: WantedAddress): Promise<void> => {
      if (wanted) return
      setWanted(account)
      try {
        await errorToastHelpers.withErrorAutoToast(() => createAddress({ num: 0, account }))
        await onCreated()
      } finally {
        // Runs after a failure too, else the hook would refuse every later request.
        setWanted(undefined)
      }
    },
  }
}
