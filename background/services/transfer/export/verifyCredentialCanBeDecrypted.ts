import { decryptImportedCredential, decryptRevealableSeed } from '@secret/index'

/** Whether this is the password of the phone that a credential comes from. */
export async function verifyCredentialCanBeDecrypted({
  walletCredential,
  importedAccountCredential,
  password,
}: {
  walletCredential?: string
  importedAccountCredential?: string
  /** Plain or encoded. */
  password?: string
}): Promise<boolean> {
  if (!password) return false
  const options = { password, allowRawPassword: true }
  try {
    if (walletCredential) await decryptRevealableSeed({ ...options, rs: walletCredential })
    else if (importedAccountCredential) {
      await decryptImportedCredential({ ...options, credential: importedAccountCredential })
    }
    return true
  } catch {
    return false
  }
}
