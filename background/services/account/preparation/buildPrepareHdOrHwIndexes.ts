import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraInternalError } from '@shared/errors'

/** Above it a path has no room for the mark of a hardened level. */
const INDEX_LIMIT = 2 ** 31

export type WantedIndexes = {
  /** Its index comes first. */
  indexedAccountId?: string
  indexes?: number[]
}

/** Which accounts are asked for. A list that the caller gave is extended, so that the caller knows, too. */
export async function buildPrepareHdOrHwIndexes({
  backgroundApi: { serviceAccount },
  indexedAccountId,
  indexes = [],
}: WantedIndexes & { backgroundApi: BackgroundApi }): Promise<number[]> {
  if (indexedAccountId) {
    const { index } = await serviceAccount.getIndexedAccount({ id: indexedAccountId })
    indexes.unshift(index)
  }
  if (indexes.some((index) => index >= INDEX_LIMIT)) {
    throw new KelvraInternalError('addHDAccounts ERROR: Invalid child index, should be less than 2^31.')
  }
  if (indexes.length === 0) throw new KelvraInternalError('addHDAccounts ERROR: indexed is empty')
  return indexes
}
