import { removePathLastSegment } from '@shared/accounts/derivationPaths'
import { KelvraLocalError } from '@shared/errors'
import type { DBAccount } from '@shared/types/dbAccount'

/** Six segments, as in "m/84'/0'/0'/0/5". */
export function checkIfValidPath(path: string): string {
  if (path.split('/').length !== 6) throw new KelvraLocalError(`Invalid BIP44 path: ${path}`)
  return path
}

/** The full path of one of an account's addresses. Only HD and hardware accounts are sure to have one. */
export function getBIP44Path({
  account,
  address,
  validate,
}: {
  account: Pick<DBAccount, 'path' | 'addresses'>
  address: string
  validate: boolean
}): string {
  const [relPath = ''] = Object.entries(account.addresses).find(([, known]) => known === address) ?? []
  const path = `${account.path}/${relPath}`
  return validate ? checkIfValidPath(path) : path
}

/** From an address's path to its account's. */
export const getUtxoAccountPrefixPath = ({ fullPath }: { fullPath: string }): string =>
  removePathLastSegment({ path: fullPath, removeCount: 2 })
