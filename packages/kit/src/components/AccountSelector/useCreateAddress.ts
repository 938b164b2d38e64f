/*
 * Creates the address for a row through slot 0, and keeps the wanted address as state meanwhile,
 * which is what marks the row as busy.
 */
import { useState } from 'react'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { useAccountSelectorCreateAddress } from './useAccountSelectorCreateAddress'

type WantedAddress = { walletId: string; indexedAccountId: string; networkId: string; deriveType: string }

/** Creates one address after another, and tells for which row. */
export function useCreateAddress({ onCreated }: { onCreated: (created: WantedAddress) => unknown }) {
  const { createAddress } = useAccountSelectorCreateAddress()
  const [wanted, setWanted] = useState<WantedAddress>()
  return {
    // Wallet and account aren't compared, so the rows asked about have to belong to one account.
    isCreating: ({ networkId, deriveType }: Pick<WantedAddress, 'networkId' | 'deriveType'>) =>
      wanted?.networkId === networkId && wanted.deriveType === deriveType,
    create: async (account: WantedAddress): Promise<void> => {
      // A call made while `wanted` is set is dropped, not queued.
      if (wanted) return
      setWanted(account)
      try {
        const isCreated = await tryWithToast(() => createAddress({ num: 0, account }))
        if (isCreated) await onCreated(account)
      } finally {
        // Comes after `onCreated`, so the row stays marked until that is done, and is freed after
        // a failure too.
        setWanted(undefined)
      }
    },
  }
}
