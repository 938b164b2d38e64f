import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AddressBook } from '@background/dbs/simple/entities/SimpleDbEntityAddressBook'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import { isSealOf, sealText } from '@secret/index'

export const computeItemsHash = ({ items, password }: { items: AddressBookItem[]; password: string }) =>
  sealText({ text: JSON.stringify(items), password })

/** Whether the book is as it was stored under this password. */
export async function verifyBook({
  backgroundApi: { localDb, simpleDb },
  book,
  password,
  isPasswordChanging,
}: {
  backgroundApi: BackgroundApi
  book: AddressBook
  password: string
  isPasswordChanging: boolean
}): Promise<boolean> {
  const { items, hash, backupHash } = book
  if (items.length === 0) return true
  // A change of the password that was cut off leaves a second hash, of a password that isn't the app's.
  const isAppPassword = async () => localDb.checkPassword({ password, context: await localDb.getContext() })
  if (!isPasswordChanging && !(await isAppPassword())) return false

  const text = JSON.stringify(items)
  const isUnchanged =
    (await isSealOf({ seal: hash, password, text })) || (await isSealOf({ seal: backupHash, password, text }))
  if (!isUnchanged || isPasswordChanging) return isUnchanged

  // Under the key that is held while the password is cached, the next check derives none.
  const settled = await computeItemsHash({ items, password })
  if (settled !== hash || backupHash) await simpleDb.addressBook.settleHash({ book, hash: settled })
  return true
}
