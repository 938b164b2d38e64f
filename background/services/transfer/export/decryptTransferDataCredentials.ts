/*
 * Decrypts the credentials of a TransferData object in place and puts the results under the same
 * ids in privateData.decryptedCredentials. The password is requested only if that field is not
 * there yet.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { decryptImportedCredential, decryptRevealableSeed } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import type { TransferData, TransferPrivateData } from '@shared/types/transferData'

/** Changes the data: from then on it holds phrases and keys in plain text, for whoever encrypts it as a whole. */
export async function decryptTransferDataCredentials({
  backgroundApi,
  data: { privateData },
  clearOriginalCredentials = true,
}: {
  backgroundApi: BackgroundApi
  data: TransferData
  clearOriginalCredentials?: boolean
}): Promise<void> {
  if (!privateData.decryptedCredentials) {
    const { password } = await backgroundApi.servicePassword.promptPasswordVerify()
    await decryptAll({ privateData, password })
  }
  // Reached only if decryptAll did not throw, so the encrypted originals survive a failure.
  if (clearOriginalCredentials) privateData.credentials = {}
}

async function decryptAll({
  privateData,
  password,
}: {
  privateData: TransferPrivateData
  password: string
}): Promise<void> {
  const decrypted: TransferPrivateData['decryptedCredentials'] = {}
  privateData.decryptedCredentials = decrypted
  for (const [id, credential] of Object.entries(privateData.credentials)) {
    // HD wallets and TON phrases are both stored as a revealable seed, so one function reads them.
    // An id that is neither of these nor an imported account's gets no decrypted entry.
    const isPhrase =
      accountHelpers.isHdWallet({ walletId: id }) || accountHelpers.isTonMnemonicCredentialId(id)
    try {
      if (isPhrase) decrypted[id] = await decryptRevealableSeed({ rs: credential, password })
      else if (accountHelpers.isImportedAccount({ accountId: id })) {
        decrypted[id] = await decryptImportedCredential({ credential, password })
      }
    } catch {
      // One failure ends the whole loop. The message names the credential's id, but not the cause.
      throw new KelvraLocalError(`Failed to decrypt current credentials: ${id}`)
    }
  }
}
