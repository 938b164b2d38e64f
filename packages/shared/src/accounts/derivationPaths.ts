/*
 * Works on derivation paths as plain text, cut at the slashes. A template is a path with a
 * placeholder where the account's index goes: one function fills it in, another reads the number
 * back from a finished path. The account's index is taken from what is stored with it, and worked
 * out from template and path only as a last resort.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { KelvraLocalError } from '@shared/errors'
import type { DBAccount } from '@shared/types/dbAccount'
import { parseIndexedAccountId } from './indexedAccountIds'

type Template = { template: string }

/**
 * Replaces only the first placeholder. An apostrophe after it stays, so a hardened segment remains
 * hardened.
 */
export const buildPathFromTemplate = ({ template, index }: Template & { index: number }): string =>
  template.replace(INDEX_PLACEHOLDER, String(index))

/** What stands before and after the segment of the account's index. */
export function slicePathTemplate(template: string): { pathPrefix: string; pathSuffix: string } {
  const segments = template.split('/')
  const at = segments.findIndex((segment) => segment.includes(INDEX_PLACEHOLDER))
  if (at < 0) return { pathPrefix: template, pathSuffix: '' }
  // The placeholder's whole segment is dropped, with its apostrophe and the slashes around it.
  return { pathPrefix: segments.slice(0, at).join('/'), pathSuffix: segments.slice(at + 1).join('/') }
}

export const beautifyPathTemplate = ({ template }: Template): string =>
  template.replace(INDEX_PLACEHOLDER, 'x')

export const removePathLastSegment = ({
  path,
  removeCount,
}: {
  path: string
  removeCount: number
}): string => {
  const segments = path.split('/')
  // Without the floor of 0, removing 4 of 3 segments would be slice(0, -1), which keeps two.
  return segments.slice(0, Math.max(0, segments.length - removeCount)).join('/')
}

/** From a UTXO account to its first address for receiving. */
export const buildUtxoAddressRelPath = (): string => '0/0'

/** The account's part of a path, by BIP-44: purpose, coin and account, which must all be hardened. */
export function formatUtxoPath(path: string): string {
  const segments = path.split('/')
  if (segments[0] !== 'm') throw new KelvraLocalError('Invalid UTXO path: path should start with "m"')
  if (segments.length < 4) {
    throw new KelvraLocalError('Invalid UTXO path: path should have at least three hardened levels')
  }
  const accountSegments = segments.slice(0, 4)
  // Level 0 is "m" and is skipped. So m/84'/0'/0'/0/5 gives m/84'/0'/0', while m/84'/0/0' fails at
  // level 2.
  const soft = accountSegments.findIndex((segment, level) => level > 0 && !segment.endsWith("'"))
  if (soft > 0) throw new KelvraLocalError(`Invalid UTXO path: level ${soft} should be hardened`)
  return accountSegments.join('/')
}

/** The number that a path has where its template has the placeholder. NaN when there is no number. */
export function findIndexFromTemplate({ template, path }: Template & { path: string }): number | undefined {
  const segments = path.split('/')
  for (const [at, segment] of template.split('/').entries()) {
    const found = segments[at]
    if (found && segment === INDEX_PLACEHOLDER) return Number(found)
    // The apostrophe must go, or Number would give NaN. Segments are matched by position alone;
    // the others aren't compared.
    if (found && segment === `${INDEX_PLACEHOLDER}'`) return Number(found.replace(/'+$/, ''))
  }
  return undefined
}

type AccountWithPath = Partial<Pick<DBAccount, 'pathIndex' | 'indexedAccountId' | 'template' | 'path'>>

export function getHDAccountPathIndex({ account }: { account: AccountWithPath }): number | undefined {
  const { pathIndex, indexedAccountId, template, path } = account
  let index = pathIndex
  // An index of 0 is valid, hence the tests for undefined.
  if (index === undefined && indexedAccountId) index = parseIndexedAccountId({ indexedAccountId }).index
  else if (index === undefined && template && path) index = findIndexFromTemplate({ template, path })
  return Number.isNaN(index) ? undefined : index
}
