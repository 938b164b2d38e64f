import { KelvraLocalError } from '@shared/errors'
import { checkIfValidPath } from '../../base/core/bip44Paths'

/** The part of an address's path that stands below its account. A path into another account is refused. */
export function readAddressPath({
  path,
  accountPath,
  branch = '[01]',
}: {
  path: string
  accountPath: string
  /** "0" for receiving, "1" for change. */
  branch?: string
}): string {
  const relPath = checkIfValidPath(path).split('/').slice(4).join('/')
  const isOwn = path === `${accountPath}/${relPath}` && new RegExp(`^${branch}/\\d+$`).test(relPath)
  if (!isOwn) throw new KelvraLocalError(`Not a path of the account ${accountPath}: ${path}`)
  return relPath
}
