import { useState } from 'react'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { useAccountSelectorCreateAddress } from './useAccountSelectorCreateAddress'

type WantedAddress = { walletId: string; indexedAccountId: string; networkId: string; deriveType: string }

/** Creates one address after another, and tells for which row. */
export function useCreateAddress({ onCreated }: { onCreated: (created: WantedAddress) => unknown }) {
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
        await onCreated(account)
      } finally {
        setWanted(undefined)
      }
    },
  }
}
