import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { BtcFreshAddress, BtcFreshAddressRecord } from '@shared/types/btcFreshAddress'

type Entry = BtcFreshAddress & { branch: string; index: number; isUsed: boolean }

/** The lists of an account's addresses, from what an indexer tells of its extended public key. */
export function readFreshAddresses(answer: Record<string, unknown>): BtcFreshAddressRecord {
  const { tokens } = answer
  if (!Array.isArray(tokens)) throw new UnreadableAnswerError('The indexer told no addresses of the account')
  const entries = tokens.flatMap(readEntry).toSorted((a, b) => a.index - b.index)
  const listBranch = (wantedBranch: string) => {
    const branch = entries.filter((entry) => entry.branch === wantedBranch)
    const list = (isWanted: (entry: Entry, place: number) => boolean): BtcFreshAddress[] =>
      branch.filter(isWanted).map(({ name, path, relPath }) => ({ name, path, relPath }))
    return {
      used: list(({ isUsed }) => isUsed),
      // Whoever restores the wallet would never look behind a gap, and miss the coins there.
      unused: list(({ isUsed, index }, place) => !isUsed && index === place),
    }
  }
  return { fresh: listBranch('0'), change: listBranch('1') }
}

function readEntry(token: unknown): Entry[] {
  if (!isPlainObject(token) || typeof token.name !== 'string' || typeof token.path !== 'string') return []
  const { name, path } = token
  const [branch = '', index = ''] = path.split('/').slice(-2)
  const isUsed = Number(token.transfers ?? 0) > 0
  return [{ name, path, relPath: `${branch}/${index}`, branch, index: Number(index), isUsed }]
}
