/*
 * Makes one backup and proves that it arrived. A copy of the transfer data gets its credentials
 * decrypted, its private part is encrypted with a password tied to the account, and the wallet
 * fingerprints in the readable part are hashed. After the upload the file is downloaded again,
 * compared and looked up in the manifest; only then are the wallets marked as backed up. If a
 * check fails, the uploaded file is handed to the provider for removal and the error goes to the
 * caller.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { encryptAsync, sha256 } from '@secret/index'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { stableStringify } from '@shared/helpers/stableStringify'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TransferData, TransferPrivateData, TransferPublicData } from '@shared/types/transferData'
import type { GoogleDriveBackupProvider } from './GoogleDriveBackupProvider'

/** In milliseconds. */
export const backupPauses = {
  /** Until another phone that writes at the same moment has done so, too. */
  beforeListing: 2000,
}

/**
 * `content` is the exact text sent to the drive, kept for the comparison in `checkBackup`.
 */
type Uploaded = { recordID: string; content: string }

/** Answers only once the drive has given the same backup back and lists it. */
export async function backup({
  backgroundApi,
  password,
  data: given,
}: {
  backgroundApi: BackgroundApi
  /** As the user typed it. */
  password: string
  data: TransferData
}): Promise<Uploaded> {
  if (!password) throw new KelvraLocalError('Password is required for backup')
  if (!given.privateData) throw new KelvraLocalError('Private data is required for backup')
  const { serviceAccount, serviceCloudBackupV2, serviceVudadTransfer } = backgroundApi
  const provider = serviceCloudBackupV2.getProvider()
  // The steps below write the time and the decrypted credentials into the data, which must not
  // reach the caller's object.
  const data = structuredClone(given)
  const { publicData, isEmptyData, isWatchingOnly, appVersion } = data
  if (publicData) publicData.dataTime = Date.now()

  // Asked before any credential is decrypted, so that a missing sign-in ends the backup early.
  await provider.checkAvailability()
  // Whoever only watches addresses may have no passcode.
  if (!isWatchingOnly) await serviceVudadTransfer.decryptTransferDataCredentials({ data })
  const fullPassword = await serviceCloudBackupV2.buildFullBackupPassword({ password })
  const uploaded = await provider.backupData({
    privateDataEncrypted: await encryptPrivateData(data.privateData, fullPassword),
    publicData: publicData && (await hideWallets(publicData)),
    isEmptyData,
    isWatchingOnly,
    appVersion,
  })
  try {
    await checkBackup({ provider, uploaded })
  } catch (error) {
    // Not awaited: the caller hears of the failure now, and the provider keeps trying to delete
    // the file.
    void provider.removeFailedBackup(uploaded.recordID)
    throw error
  }
  // `publicData` still has the plain fingerprints here, because `hideWallets` returned a new
  // object.
  await serviceAccount.updateHdWalletsBackedUpStatusForCloudBackup({ publicData })
  return uploaded
}

async function encryptPrivateData(privateData: TransferPrivateData, password: string): Promise<string> {
  const data = bytesHelpers.utf8ToBytes(stableStringify(privateData))
  const encrypted = await encryptAsync({ password, data, allowRawPassword: true })
  // Wipes the readable bytes, and must wait for the encryption, which could otherwise read zeros.
  data.fill(0)
  return bytesHelpers.bytesToText(encrypted, 'base64')
}

/** A wallet's fingerprint holds a public key, by which a reader of the drive could find all its coins. */
async function hideWallets({
  walletDetails,
  ...publicData
}: TransferPublicData): Promise<TransferPublicData> {
  // Nothing but the hash is kept of a wallet's details. A wallet without a fingerprint stays in
  // the list with none.
  const hidden = Object.entries(walletDetails).map(async ([id, { walletXfp }]) => {
    const hash = walletXfp && bytesHelpers.bytesToHex(await sha256(bytesHelpers.utf8ToBytes(walletXfp)))
    return [id, { walletXfp: hash }] as const
  })
  return { ...publicData, walletDetails: Object.fromEntries(await Promise.all(hidden)) }
}

async function checkBackup({
  provider,
  uploaded: { recordID, content },
}: {
  provider: GoogleDriveBackupProvider
  uploaded: Uploaded
}): Promise<void> {
  const file = await provider.downloadData({ recordId: recordID })
  // Throws each time, but the compiler doesn't narrow `file` after a call to it, hence the
  // repeated `file?.` below.
  const fail = (reason: string) => {
    const message = `Failed to backup data: ${reason}`
    throw new KelvraLocalError({ message, key: ETranslations.backup_write_to_cloud_failed })
  }
  // Also catches a file that is gone, as `file` is then null. An empty `walletDetails` passes.
  if (!file?.payload.publicData?.walletDetails) fail('no wallet details')
  if (!file?.payload.privateDataEncrypted) fail('no private data')
  if (!file?.content) fail('no data downloaded')
  // Compares the whole text, so a single changed character is enough to fail.
  if (file?.content !== content) fail('content mismatch')

  await wait(backupPauses.beforeListing)
  // Read anew after the pause, since another phone may have written its own manifest since this
  // entry was added.
  const { items } = await provider.getManifest()
  if (items.some((item) => item.recordID === recordID)) return
  throw new KelvraLocalError(appLocale.intl.formatMessage({ id: ETranslations.backup_write_to_cloud_failed }))
}
