/*
 * Decrypts a cloud backup with its password and imports all that it holds. Data goes from the
 * encrypted text through restorePreparePrivateData to the transfer service, which selects from it
 * and imports the selection. The passcode of the app is asked for between decryption and import,
 * and only when there are credentials to store. The backup's password and the app's are two
 * different things here: the first opens the payload, the second goes to the import.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraError, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { openWithPassword } from '@shared/helpers/openWithPassword'
import { ETranslations } from '@shared/locale/ETranslations'
import type { CloudBackupPayload, CloudBackupRestoreResult } from '@shared/types/cloudBackup'
import type { TransferPrivateData } from '@shared/types/transferData'
import { openSealed } from '../openSealed'

/** In bytes. */
const blockLength = 16

type Args = {
  backgroundApi: BackgroundApi
  /** As the user typed it. */
  password: string
  payload: CloudBackupPayload
}

/** Also tells whether the password is the backup's. */
export async function restorePreparePrivateData({
  backgroundApi,
  password,
  payload,
}: Args): Promise<TransferPrivateData> {
  if (!password) throw new KelvraLocalError('Password is required for restore')
  if (!payload) throw new KelvraLocalError('Payload is required for restore')
  const open = (text: string) => decryptPrivateData({ backgroundApi, password: text, payload })
  // The text to try comes from openWithPassword, so open must use its own argument and not the
  // outer password.
  return (await openWithPassword({ password, open })).result
}

async function decryptPrivateData({
  backgroundApi: { serviceCloudBackupV2 },
  password,
  payload,
}: Args): Promise<TransferPrivateData> {
  const privateData = await openSealed({
    data: readEncrypted(payload),
    password: await serviceCloudBackupV2.buildFullBackupPassword({ password }),
    allowRawPassword: true,
  })
  return privateData as TransferPrivateData
}

/** As hex. The cipher writes whole blocks: anything else would pass for a wrong password. */
function readEncrypted({ privateDataEncrypted }: CloudBackupPayload): string {
  try {
    const bytes = bytesHelpers.toBuffer(privateDataEncrypted, 'base64')
    // 48 bytes are three blocks and go on, while 50 leave a remainder of 2 and end in the error
    // below.
    if (bytes.length % blockLength === 0) return bytesHelpers.bytesToHex(bytes)
  } catch {
    // Not even the text is whole.
  }
  throw new KelvraError({ key: ETranslations.backup_damaged })
}

/** Whoever calls it opens a password session around it, or the passcode may be asked for twice. */
export async function restore({ backgroundApi, password, payload }: Args): Promise<CloudBackupRestoreResult> {
  if (!payload) throw new KelvraLocalError('Payload is required for restore')
  const { servicePassword, serviceVudadTransfer } = backgroundApi
  // Starts before the slow steps, so that checkIsWanted, called after the prompt, covers the
  // decryption and the prompt too.
  const checkIsWanted = serviceVudadTransfer.watchForCancel()
  const privateData = await restorePreparePrivateData({ backgroundApi, password, payload })
  const { privateDataEncrypted: _encrypted, ...shared } = payload
  const transferData = { ...shared, privateData }
  const selectedTransferData = await serviceVudadTransfer.getSelectedTransferData({
    data: transferData,
    selectedItemMap: 'ALL',
  })
  const { wallets, importedAccounts } = selectedTransferData
  // An empty list gives undefined here, which counts as having no credential. With none in either
  // place, the prompt is skipped.
  const hasSecrets = [wallets[0], importedAccounts[0]].some((item) => item?.credentialDecrypted)

  const reason = EReasonForNeedPassword.CreateOrRemoveWallet
  const appPassword = hasSecrets ? (await servicePassword.promptPasswordVerify({ reason })).password : ''
  checkIsWanted()
  const run = { selectedTransferData, isFromCloudBackupRestore: true }
  try {
    await serviceVudadTransfer.initImportProgress(run)
    const { success, errorsInfo } = await serviceVudadTransfer.startImport({
      ...run,
      includingDefaultNetworks: true,
      password: appPassword,
    })
    if (success) await serviceVudadTransfer.completeImportProgress({ errorsInfo })
    // An import that fails without throwing is returned like any other, so callers have to look at
    // success.
    return { success, errorsInfo, transferData, selectedTransferData }
  } catch (error) {
    await serviceVudadTransfer.resetImportProgress()
    throw error
  }
}
