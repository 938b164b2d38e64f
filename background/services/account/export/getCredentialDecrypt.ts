/*
 * Decrypts the seed of a wallet and derives its phrase from it. One function starts from the id of
 * a stored credential and passes its encrypted content to the other, which also works alone on a
 * credential that is already at hand.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { decryptRevealableSeed, ensureSensitiveTextEncoded } from '@secret/index'
import type { EncryptedCredential } from '@secret/index'
import type { DBCredential } from '@shared/types/dbCredential'
import type { RevealableSeed } from '@shared/types/revealableSeed'

type Password = {
  /** Encoded. */
  password: string
}

/** In plain text: whoever asks writes the phrase down elsewhere, and keeps nothing of it. */
type DecryptedCredential = { rs: RevealableSeed; mnemonic: string }

export async function getCredentialDecrypt({
  backgroundApi: { localDb },
  password,
  credentialId,
}: Password & {
  backgroundApi: BackgroundApi
  /** Of an HD wallet: its id. */
  credentialId: string
}): Promise<DecryptedCredential & { dbCredential: DBCredential }> {
  // The function called below checks this as well, but here a password that is not encoded fails
  // before the database is read.
  ensureSensitiveTextEncoded(password)
  const dbCredential = await localDb.getCredential(credentialId)
  const decrypted = await getCredentialDecryptFromCredential({
    password,
    credential: dbCredential.credential,
  })
  // The record goes back as it was stored, with its credential still encrypted.
  return { ...decrypted, dbCredential }
}

export async function getCredentialDecryptFromCredential({
  password,
  credential,
}: Password & { credential: EncryptedCredential }): Promise<DecryptedCredential> {
  ensureSensitiveTextEncoded(password)
  const rs = await decryptRevealableSeed({ rs: credential, password })
  const { revealEntropyToMnemonic } = await import('@secret/phrasesAndKeys')
  return { rs, mnemonic: revealEntropyToMnemonic(rs.entropyWithLangPrefixed) }
}
