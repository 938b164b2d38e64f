/*
 * Brings a parsed backup back onto this phone. `restoreBackup` finds a passcode, has `openBackup`
 * turn the file into contents and transfer data, and only then lets `importContents` write.
 * Wallets and accounts come first, then contacts and bookmarks, whose failures are gathered in the
 * result instead of ending the restore. A wrong passcode or an unreadable backup comes back as a
 * result; a failure of the import itself is thrown.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync, encryptRevealableSeed } from '@secret/index'
import { ERestoreResult } from '@shared/enums/restoreResult'
import { EKelvraErrorClassNames, IncorrectPassword, VudadTransferImportCancelledError } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { generateUUID } from '@shared/helpers/generateUUID'
import { openWithPassword } from '@shared/helpers/openWithPassword'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TransferData } from '@shared/types/transferData'
import type { TransferImportError } from '@shared/types/transferImport'
import { openSealed } from '../openSealed'
import type { LegacyBackupContents } from './getDataForBackup'
import { readPlainPhrase } from './legacyBackup'
import type { LegacyBackup, LegacyBackupPrivateData } from './legacyBackup'

type Background = { backgroundApi: BackgroundApi }

/** What is missing though the rest came back stands among the errors. */
export type LegacyRestore = { result: ERestoreResult; errorsInfo: TransferImportError[] }

/** What is here already stays as it is. */
export async function restoreBackup({
  backgroundApi,
  backup,
  checkIsWanted,
  remotePassword,
}: Background & {
  backup: LegacyBackup | undefined
  /** Fails once the user has thought better of it. */
  checkIsWanted: () => void
  /** Encoded: the app password of the time when the backup was made. By default today's is tried. */
  remotePassword?: string
}): Promise<LegacyRestore> {
  if (!backup) return { result: ERestoreResult.UNKNOWN_ERROR, errorsInfo: [] }
  // With no passcode given and none set on this phone there is nothing to try. The answer is the
  // same as for a wrong one.
  let password = remotePassword ?? (await findOwnPassword({ backgroundApi }))
  if (!password) return { result: ERestoreResult.WRONG_PASSWORD, errorsInfo: [] }
  let contents: LegacyBackupContents
  let data: TransferData
  try {
    // The phone's own passcode gets one strict attempt; one that the user has entered may fall
    // back to the phrases alone. The password is taken from the outcome, since the import needs
    // exactly the one that `openBackup` worked with.
    const open = remotePassword === undefined ? openBackup : openWithAskedPassword
    ;({ contents, data, password } = await open({ backgroundApi, backup, password }))
  } catch (error) {
    const className = EKelvraErrorClassNames.IncorrectPassword
    const isWrong = errorHelpers.isErrorByClassName({ error, className })
    return { result: ERestoreResult[isWrong ? 'WRONG_PASSWORD' : 'UNKNOWN_ERROR'], errorsInfo: [] }
  }
  // Stands after the opening, which may take a while or prompt, and before the first write. Being
  // outside the `try`, its error reaches the caller instead of becoming an unknown error.
  checkIsWanted()
  const errorsInfo = await importContents({ backgroundApi, password, contents, data })
  return { result: ERestoreResult.SUCCESS, errorsInfo }
}

/** A phone that has none yet needn't make one up to learn that it is wrong. */
async function findOwnPassword({ backgroundApi: { servicePassword } }: Background) {
  if (!(await servicePassword.checkPasswordSet())) return undefined
  return (await servicePassword.promptPasswordVerify()).password
}

type Opening = Background & { backup: LegacyBackup; password: string }

/** Phrases in plain text open with any passcode. They come back even if the keys beside them don't open. */
async function openWithAskedPassword({ password: encodedText, ...opening }: Opening) {
  const open = async (text: string) =>
    openBackup({ ...opening, password: await encodeSensitiveTextAsync({ text }) })
  try {
    return (await openWithPassword({ password: await decodeSensitiveTextAsync({ encodedText }), open }))
      .result
  } catch (error) {
    // Other failures say nothing about the passcode, so a second attempt would only hide them.
    if (!(error instanceof IncorrectPassword)) throw error
    // Say a backup has a plain phrase and an imported key, and the passcode is wrong. The phrase
    // gets encrypted under that passcode and passes, the key goes unchecked, and the import then
    // lists it among the errors.
    return openBackup({ ...opening, password: encodedText, mayLackKeys: true })
  }
}

async function openBackup({
  backgroundApi: { serviceVudadTransfer },
  backup: { appVersion, publicData, privateData: stored },
  password,
  mayLackKeys = false,
}: Opening & { mayLackKeys?: boolean }) {
  // Sealed contents mark the newer form, whose credentials are encrypted already. Only the older
  // form is searched for plain phrases.
  const isSealed = stored.contents !== undefined
  const privateData = isSealed
    ? stored
    : await maybeConvertBackupPrivateData({ privateData: stored, remotePassword: password })
  const contents =
    privateData.contents === undefined
      ? readOpenContents(publicData)
      : ((await openSealed({ data: privateData.contents, password })) as LegacyBackupContents)
  const { HDWallets, importedAccounts, watchingAccounts, credentialIds } = contents
  // Sealed backups may number their credentials, with the real ids inside the sealed part: with
  // `credentialIds` of `['hd-1']`, key `'0'` becomes `'hd-1'`. Without such a list the key is the
  // id already and stays.
  const credentials = Object.fromEntries(
    Object.entries(privateData.credentials).map(([key, text]) => [credentialIds?.[Number(key)] ?? key, text]),
  )
  // One credential of each kind serves as a sample, as they share a passcode. With neither, as in
  // an open backup of watched accounts, there is nothing to check and whichever passcode was given
  // will do.
  const walletCredential = Object.keys(HDWallets).map((id) => credentials[id])[0]
  const importedAccountCredential = Object.keys(importedAccounts).map((id) => credentials[id])[0]
  if (
    (walletCredential || importedAccountCredential) &&
    !(await serviceVudadTransfer.verifyCredentialCanBeDecrypted({
      walletCredential,
      importedAccountCredential,
      password,
    }))
  ) {
    throw new IncorrectPassword()
  }
  // Phrases in plain text open with any passcode, keys only with the one of the backup.
  if (
    !mayLackKeys &&
    importedAccountCredential &&
    !(await serviceVudadTransfer.verifyCredentialCanBeDecrypted({ importedAccountCredential, password }))
  ) {
    throw new IncorrectPassword()
  }
  const wallets = Object.fromEntries(
    // Older apps may have left them out.
    Object.entries(HDWallets).map(([id, wallet]) => [id, { ...wallet, id, accounts: wallet.accounts ?? [] }]),
  )
  const data: TransferData = {
    isWatchingOnly: Object.keys({ ...wallets, ...importedAccounts }).length === 0,
    appVersion,
    privateData: { wallets, importedAccounts, watchingAccounts, credentials },
  }
  return { contents, data, password }
}

/** Whoever gets into the drive may have put an address of their own there: nothing is paid to it unasked. */
function readOpenContents(publicData: LegacyBackup['publicData']): LegacyBackupContents {
  // A deep copy, so that the caller's backup doesn't share objects with what is imported.
  const contents = structuredClone(publicData) as LegacyBackupContents
  const contacts = Object.entries(contents.contacts).map(([id, contact]) => [
    id,
    { ...contact, isAllowListed: false },
  ])
  return { ...contents, contacts: Object.fromEntries(contacts) }
}

/** Older apps kept phrases in plain text. */
export async function maybeConvertBackupPrivateData({
  privateData,
  remotePassword: password,
}: {
  privateData: LegacyBackupPrivateData
  remotePassword: string
}): Promise<LegacyBackupPrivateData> {
  const credentials = await Promise.all(
    Object.entries(privateData.credentials).map(async ([id, text]) => {
      // What isn't a plain phrase passes through untouched. A phrase is encrypted under the given
      // password, whichever that is, so that the steps after this one can treat both alike.
      const plain = readPlainPhrase(text)
      if (!plain) return [id, text] as const
      const rs = { entropyWithLangPrefixed: plain.entropy, seed: plain.seed }
      return [id, await encryptRevealableSeed({ rs, password })] as const
    }),
  )
  return { ...privateData, credentials: Object.fromEntries(credentials) }
}

async function importContents({
  backgroundApi,
  contents: { contacts, discoverBookmarks = [] },
  data,
  password,
}: Background & { contents: LegacyBackupContents; data: TransferData; password: string }) {
  const { serviceVudadTransfer: transfer } = backgroundApi
  const selectedTransferData = await transfer.getSelectedTransferData({ data, selectedItemMap: 'ALL' })
  const options = { selectedTransferData, isFromCloudBackupRestore: true }
  // Progress begun here has to be ended on each path: completed below with the errors, or reset in
  // the `catch`.
  await transfer.initImportProgress(options)
  try {
    const imported = await transfer.startImport({ ...options, password, includingDefaultNetworks: true })
    // An import that reports no success is turned into an error, so that it takes the same way out
    // and skips contacts and bookmarks.
    if (!imported.success) throw new VudadTransferImportCancelledError()
    const errorsInfo = [
      ...imported.errorsInfo,
      ...(await attempt(ETranslations.address_book_title, () => addContacts({ backgroundApi, contacts }))),
      ...(await attempt(ETranslations.explore_bookmarks, () =>
        addBookmarks({ backgroundApi, discoverBookmarks }),
      )),
    ]
    await transfer.completeImportProgress({ errorsInfo })
    return errorsInfo
  } catch (error) {
    await transfer.resetImportProgress()
    throw error
  }
}

/**
 * Gives an empty list or one with a single error, which the caller can spread either way. So a
 * failure with the contacts doesn't keep the bookmarks from being restored.
 */
async function attempt(title: ETranslations, run: () => Promise<void>): Promise<TransferImportError[]> {
  try {
    await run()
    return []
  } catch (failure) {
    const name = appLocale.intl.formatMessage({ id: title })
    const error = errorHelpers.toPlainErrorObject(failure).message || 'Unknown error'
    return [{ category: title, walletId: '', accountId: '', networkInfo: '', name, error }]
  }
}

async function addContacts({
  backgroundApi: { serviceAddressBook, servicePassword },
  contacts,
}: Background & Pick<LegacyBackupContents, 'contacts'>): Promise<void> {
  // One that was changed since the backup still has its id.
  const items = Object.values(contacts).map((item) => ({ ...item, id: generateUUID() }))
  // Returns before the prompt, so that nobody has to enter a passcode for an empty address book.
  if (items.length === 0) return
  const { password } = await servicePassword.promptPasswordVerify()
  await serviceAddressBook.bulkSetItemsWithUniq(items, password)
}

async function addBookmarks({
  backgroundApi: { serviceDiscovery },
  discoverBookmarks = [],
}: Background & Pick<LegacyBackupContents, 'discoverBookmarks'>): Promise<void> {
  // Compared by address alone: a bookmark that is here under another title keeps that title, and
  // restoring twice adds nothing the second time.
  const known = new Set((await serviceDiscovery.getBrowserBookmarks()).map(({ url }) => url))
  const bookmarks = discoverBookmarks.filter(({ url }) => !known.has(url))
  if (bookmarks.length > 0) {
    await serviceDiscovery.setBrowserBookmarks({
      bookmarks: bookmarks.map(({ url, title, logo }) => ({ url, title, logo })),
      isRestored: true,
    })
  }
}
