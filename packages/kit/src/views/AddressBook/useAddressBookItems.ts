import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAddressBookPersistAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

/** The saved recipients, of one network (`exact`) or of all of its kind. Loads again after each change. */
export function useAddressBookItems(networkId?: string, exact?: boolean) {
  const [{ updateTimestamp }] = useAddressBookPersistAtom()
  return usePromiseResult(
    async () => {
      const answer = await backgroundApiProxy.servicePassword.promptPasswordVerify().catch(() => undefined)
      // Nobody entered the password: that says nothing of the book.
      if (!answer) return { isLocked: true, isSafe: false, items: [] }
      const { password } = answer
      const book = await backgroundApiProxy.serviceAddressBook.getSafeItems({ networkId, exact, password })
      return { ...book, isLocked: false }
    },
    [updateTimestamp, networkId, exact],
    { watchLoading: true },
  )
}

export type AddressBookItems = ReturnType<typeof useAddressBookItems>
