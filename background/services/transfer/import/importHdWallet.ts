/*
 * Makes one HD wallet of the other phone again on this one: first the wallet from its phrase, then
 * its indexed accounts with their names, then the accounts on each network in batches. The order
 * is fixed, since the later steps need the walletId that createWallet returns. These steps run
 * through the ImportRun, which repeats what the lock interrupted and throws once the import is
 * cancelled. Without a wallet the function ends; a later step that fails is recorded and the next
 * one follows.
 */
import { decryptRevealableSeed, encodeSensitiveTextAsync } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import type { SelectedTransferItem } from '@shared/types/selectedTransferData'
import type { TransferHDWallet } from '@shared/types/transferData'
import type { TransferImportError } from '@shared/types/transferImport'
import type { BatchCustomNetwork } from '../../account/batch/BatchNetworkParams'
import type { ImportRun } from './ImportRun'
import { listRestoredAccounts } from './listRestoredAccounts'
import { planBatches } from './planBatches'
import type { AccountsBatch } from './planBatches'

/** Each wallet has an "Account 1". */
const nameAccount = (...names: (string | undefined)[]) => names.filter(Boolean).join(' · ')

/** A phrase that has its wallet here already brings its accounts into that one. What is here keeps its names. */
export async function importHdWallet({
  run,
  selected,
  defaultNetworks,
  isFromCloudBackupRestore,
}: {
  run: ImportRun
  selected: SelectedTransferItem<TransferHDWallet>
  /** On which each account is made, whatever it had on the other phone. */
  defaultNetworks: BatchCustomNetwork[]
  isFromCloudBackupRestore: boolean
}): Promise<void> {
  const { backgroundApi, taskUUID, errorsInfo } = run
  const { item } = selected
  const { id: otherWalletId, name, accounts } = item
  await run.updateImportProgress({ target: [otherWalletId, name] })
  const step = { category: 'createHDWallet', walletId: otherWalletId, accountId: '', networkInfo: '', name }
  const created = await run.attempt(step, () => createWallet({ run, selected }))
  if (!created) return
  const { walletId, isOverrideWallet } = created

  // Collected apart from errorsInfo, so that the wallet's name can be put before each account's
  // before they are merged. The other phone's walletId serves only to label these errors.
  const unreadable: TransferImportError[] = []
  const built = await backgroundApi.serviceVudadTransfer.buildHdWalletAccountsCreateParams({
    walletId: otherWalletId,
    accounts,
    taskUUID,
    errorsInfo: unreadable,
  })
  // Must come before built is used: a cancelled call returns empty lists, which would look like a
  // wallet without accounts.
  run.ensureNotCancelled()
  errorsInfo.push(...unreadable.map((error) => ({ ...error, name: nameAccount(name, error.name) })))
  // Where both have a name for an index, the one read from the accounts wins.
  const names = { ...item.indexedAccountNames, ...built.indexedAccountNames }
  const createNetworkParams = isFromCloudBackupRestore
    ? listRestoredAccounts({ item, built })
    : built.createNetworkParams
  // An index may have a name but no network, or the reverse, so both sources are joined. Names for
  // 0 and 2 and networks for 0 and 1 give [0, 2, 1]. Object keys are strings, hence Number.
  const indexes = [
    ...new Set([...Object.keys(names).map(Number), ...createNetworkParams.map(({ index }) => index)]),
  ]
  await run.attempt({ ...step, category: 'createHDWallet.addIndexedAccounts' }, async () => {
    const { localDb, serviceAccount, serviceVudadCloudSync } = backgroundApi
    // Read before addIndexedAccount, because afterwards the accounts just added would count as
    // already named.
    const { indexedAccounts } = await localDb.getAllIndexedAccounts()
    // A new wallet comes with its first account, which nobody has named yet.
    const named = new Set(isOverrideWallet ? indexedAccounts.map(({ id }) => id) : [])
    const added = await serviceAccount.addIndexedAccount({ walletId, indexes, skipIfExists: true })
    await serviceVudadCloudSync.syncManagers.indexedAccount.offerNames(
      added.flatMap((account) => {
        const name = names[account.index]
        return name && name !== account.name && !named.has(account.id) ? { ...account, name } : []
      }),
    )
  })
  for (const batch of await planBatches({ backgroundApi, createNetworkParams, defaultNetworks })) {
    await createAccounts({ run, walletId, walletName: name, names, batch })
  }
}

async function createWallet({
  run: { backgroundApi, secrets, password = '' },
  selected: { id, item, credential, credentialDecrypted = secrets[id] },
}: {
  run: ImportRun
  selected: SelectedTransferItem<TransferHDWallet>
}): Promise<{ walletId: string; isOverrideWallet?: boolean }> {
  // The plain secret that came with the selection is taken first, then the run's under the same
  // id. Only if both are missing is the stored credential decrypted, with the other phone's
  // password.
  const rs =
    credentialDecrypted ??
    (await decryptRevealableSeed({ rs: credential ?? '', password, allowRawPassword: true }))
  // The run's secrets hold imported keys as well as phrases. This test tells them apart and lets
  // the type checker accept the next step.
  if (!('entropyWithLangPrefixed' in rs)) throw new KelvraLocalError('The recovery phrase is missing')
  const { revealEntropyToMnemonic } = await import('@secret/phrasesAndKeys')
  const { serviceAccount, serviceVudadCloudSync } = backgroundApi
  const { wallet, isOverrideWallet } = await serviceAccount.createHDWallet({
    mnemonic: await encodeSensitiveTextAsync({ text: revealEntropyToMnemonic(rs.entropyWithLangPrefixed) }),
    avatarInfo: item.avatarInfo,
    isWalletBackedUp: item.backuped,
  })
  if (!isOverrideWallet) {
    await serviceVudadCloudSync.syncManagers.wallet.offerNames([{ ...wallet, name: item.name }])
  }
  return { walletId: wallet.id, isOverrideWallet }
}

/**
 * Makes the accounts of one batch on one network, and calls itself with single accounts if the
 * batch fails.
 */
async function createAccounts({
  run,
  batch,
  ...wallet
}: {
  run: ImportRun
  walletId: string
  walletName: string
  names: Record<number, string>
  batch: AccountsBatch
}): Promise<void> {
  const { walletId, walletName, names } = wallet
  const { networkId, deriveType, indexes } = batch
  const [index = 0, ...others] = indexes
  const accountId = accountHelpers.buildIndexedAccountId({ walletId, index })
  const name = nameAccount(walletName, names[index])
  await run.updateImportProgress({ target: [accountId, name, networkId] })
  // Progress rises only after the flow has returned, so a failed batch adds nothing and its
  // accounts are not counted twice when they are tried one by one.
  const create = async () => {
    await run.backgroundApi.serviceBatchCreateAccount.startBatchCreateAccountsFlow({
      mode: 'normal',
      params: { walletId, ...batch, indexedAccountNames: names, saveToDb: true },
    })
    await run.updateImportProgress({ created: indexes.length })
  }
  // A single account ends the recursion: its failure goes into the list of errors under its own id
  // and name.
  if (others.length === 0) {
    const networkInfo = `${networkId} ${deriveType}`
    await run.attempt(
      { category: 'createHDWallet.createAccount', walletId, accountId, networkInfo, name },
      create,
    )
    return
  }
  // Uses runAcrossLocks and not attempt, so the failure of a whole batch is not itself recorded.
  // If [0, 1, 2] fails and then only 1 fails alone, progress rises by 2 and the list gets one
  // error.
  try {
    await run.runAcrossLocks(create)
  } catch {
    // A cancelled import throws here and does not start on the single accounts.
    run.ensureNotCancelled()
    // One that fails must not keep the others from being made.
    for (const single of indexes) {
      await createAccounts({ ...wallet, run, batch: { ...batch, indexes: [single] } })
    }
  }
}
