/*
 * Reads the phrase of each given HD wallet with the password, derives hash and fingerprint from
 * it, and gathers the results by wallet id. They are written together at the end.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBWallet } from '@shared/types/dbWallet'

/** A wallet whose phrase can't be read stays as it is. */
export async function generateHDWalletMissingHashAndXfp({
  backgroundApi: { localDb },
  password,
  hdWallets = [],
}: {
  backgroundApi: BackgroundApi
  /** Encoded. */
  password: string
  hdWallets?: Pick<DBWallet, 'id'>[]
}): Promise<void> {
  const { mnemonicFromEntropy } = await import('@secret/phrasesAndKeys')
  const { hdWalletHashAndXfpBuilder } = await import('./hdWalletHashAndXfpBuilder')
  const changes: Record<string, { hash: string; xfp: string }> = {}
  for (const { id: walletId } of hdWallets) {
    // The type asks for no more than an id, so wallets of other kinds may be among them.
    if (!accountHelpers.isHdWallet({ walletId })) continue
    try {
      const { credential } = await localDb.getCredential(walletId)
      const realMnemonic = await mnemonicFromEntropy(credential, password)
      changes[walletId] = await hdWalletHashAndXfpBuilder({ realMnemonic })
    } catch {
      // The others can still be completed.
    }
  }
  // With no wallets, or when no phrase could be read, the database is left alone.
  if (Object.keys(changes).length > 0) await localDb.updateWalletsHashAndXfp(changes)
}
