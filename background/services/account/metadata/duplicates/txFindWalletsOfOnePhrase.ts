import type { LocalDbTransaction } from '@background/dbs/local/storage/LocalDatabase'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBWallet } from '@shared/types/dbWallet'

/**
 * The oldest first. A hash may have come from outside with a restored wallet, so the phrases themselves decide: a
 * wallet that was merged by mistake would lose its phrase.
 */
export async function txFindWalletsOfOnePhrase({
  tx,
  walletHash,
  password,
}: {
  tx: LocalDbTransaction
  walletHash: string
  /** Encoded. */
  password: string
}): Promise<DBWallet[]> {
  const { mnemonicFromEntropy } = await import('@secret/phrasesAndKeys')
  const sameHash = tx
    .getAll({ store: 'Wallet' })
    .filter(({ id: walletId, hash }) => hash === walletHash && accountHelpers.isHdWallet({ walletId }))
    .toSorted((a, b) => a.walletNo - b.walletNo)
  const reveal = async ({ id }: DBWallet) => {
    const stored = tx.get({ store: 'Credential', id })
    return stored && mnemonicFromEntropy(stored.credential, password)
  }
  const phrases = await Promise.all(sameHash.map(reveal))
  return sameHash.filter((_, index) => phrases[index] !== undefined && phrases[index] === phrases[0])
}
