/*
 * Adds accounts that belong to no HD wallet to this device, one selected item per call: those with
 * a private key of their own and those that are only watched. Both kinds pass through a shared
 * attempt that reports progress, finds the network, runs the adding step it was given and then
 * offers the old name. An undefined result means that nothing was added, and the created count
 * then stays as it was. The recovery phrase of a TON key follows in a second attempt, as it needs
 * the id of the account added in the first.
 */
import { decryptImportedCredential, decryptRevealableSeed, encryptRevealableSeed } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import type { DBAccount } from '@shared/types/dbAccount'
import type { SelectedTransferItem } from '@shared/types/selectedTransferData'
import type { TransferAccount } from '@shared/types/transferData'
import { findNetworkHere } from './findNetworkHere'
import type { ImportRun } from './ImportRun'

type Importing = { run: ImportRun; selected: SelectedTransferItem<TransferAccount> }

export async function importImportedAccount({ run, selected }: Importing): Promise<void> {
  const { backgroundApi } = run
  const step = { run, selected, category: 'importImportedAccount' }
  const added = await attemptAccount(step, async ({ account, networkId }) => {
    const { serviceAccount } = backgroundApi
    // Two passwords meet here: readPrivateKey opens the credential with the one of the phone it
    // comes from, while the service gets the one of this phone.
    const { exportedPrivateKey, privateKey } = await serviceAccount.getExportedPrivateKeyOfImportedAccount({
      importedAccount: account,
      credentialDecrypted: await readPrivateKey({ run, selected }),
      password: await run.getOwnPassword(),
      networkId,
    })
    const { addedAccounts } = await serviceAccount.restoreImportedAccountByInput({
      importedAccount: account,
      input: exportedPrivateKey,
      privateKey,
      networkId,
      skipEventEmit: true,
    })
    return requireAdded(addedAccounts)
  })
  // Without an account there is no id to store a phrase under.
  if (!added) return
  const { id: accountId } = added
  const { id, item } = selected
  // The result is not looked at, so the account counts as created even when its phrase could not
  // be carried over. Only an error that the attempt itself lets through skips the count.
  await run.attempt(
    {
      category: `${step.category}.tonMnemonic`,
      walletId: '',
      accountId: id,
      networkInfo: '',
      name: item.name,
    },
    () => carryTonPhrase({ run, selected, accountId }),
  )
  await run.updateImportProgress({ created: 1 })
}

export async function importWatchingAccount({ run, selected }: Importing): Promise<void> {
  const { serviceAccount } = run.backgroundApi
  const step = { run, selected, category: 'importWatchingAccount' }
  const added = await attemptAccount(step, async ({ account, networkId }) => {
    // The order matters, since the first input that yields an account ends the loop. The address
    // comes last and is used only if none of the keys gave an account.
    const { pub, xpub, xpubSegwit, address } = account
    // Several of them would make several accounts of the same one.
    for (const input of [pub, xpub, xpubSegwit, address]) {
      if (!input) continue
      // Asked before each input, so that a cancelled import doesn't go on to the next one.
      run.ensureNotCancelled()
      const { addedAccounts } = await serviceAccount.restoreWatchingAccountByInput({
        watchingAccount: account,
        input,
        networkId,
        skipEventEmit: true,
      })
      if (addedAccounts.length > 0) return requireAdded(addedAccounts)
    }
    // With the empty list requireAdded throws, which makes an account without any usable input a
    // failure inside the attempt.
    return requireAdded([])
  })
  if (added) await run.updateImportProgress({ created: 1 })
}

async function attemptAccount(
  { run, selected: { id, item }, category }: Importing & { category: string },
  add: (args: { account: DBAccount; networkId: string }) => Promise<DBAccount>,
): Promise<DBAccount | undefined> {
  const { backgroundApi } = run
  const { localDb, serviceAccount, serviceVudadCloudSync } = backgroundApi
  const { name } = item
  const createdNetworkId = await serviceAccount.getAccountCreatedNetworkId({ account: item })
  const step = { category, walletId: '', accountId: id, networkInfo: createdNetworkId ?? '', name }
  await run.updateImportProgress({ target: [id, name, createdNetworkId] })
  return run.attempt(step, async () => {
    // Looked up inside the attempt, so that an error from it is handled like one from the adding
    // itself.
    const networkId = await findNetworkHere({ backgroundApi, networkId: createdNetworkId })
    // Has to be read before the account is added: afterwards it would be found in either case.
    const isHere = Boolean(await localDb.getAccountSafe({ accountId: id }))
    // One that is here already keeps its name: an account that is added without any does.
    const added = await add({ account: { ...item, name: '', addresses: {} }, networkId })
    if (!isHere && name) await serviceVudadCloudSync.syncManagers.account.offerNames([{ ...added, name }])
    return added
  })
}

function requireAdded([account]: DBAccount[]): DBAccount {
  if (!account?.id) throw new KelvraLocalError('The account could not be added')
  return account
}

async function readPrivateKey({
  run: { secrets, password = '' },
  selected: { id, credential = '', credentialDecrypted = secrets[id] },
}: Importing) {
  // What is decrypted already goes first: from the item, or else from the run's secrets under the
  // item's id. Only without both is the stored credential decrypted with the run's password.
  const decrypted =
    credentialDecrypted ?? (await decryptImportedCredential({ credential, password, allowRawPassword: true }))
  if (!('privateKey' in decrypted)) throw new KelvraLocalError('The private key is missing')
  return decrypted
}

/** The phrase behind a TON account's key. A phrase that is stored here already stays. */
async function carryTonPhrase({
  run,
  selected: { id, tonMnemonicCredential, tonMnemonicCredentialDecrypted },
  accountId,
}: Importing & { accountId: string }): Promise<void> {
  const { backgroundApi, secrets, password = '' } = run
  // The secrets are keyed by the id from the other phone, so this takes id and not accountId.
  const known =
    tonMnemonicCredentialDecrypted ?? secrets[accountHelpers.buildTonMnemonicCredentialId({ accountId: id })]
  if (!known && !tonMnemonicCredential) return
  const rs =
    known ??
    (await decryptRevealableSeed({ rs: tonMnemonicCredential ?? '', password, allowRawPassword: true }))
  if (!('entropyWithLangPrefixed' in rs)) throw new KelvraLocalError('The recovery phrase is missing')
  // The phrase is encrypted anew with this phone's password, as the one used for reading it
  // belongs to the other phone.
  const ownPassword = await run.getOwnPassword()
  await backgroundApi.localDb.saveTonImportedAccountMnemonic({
    accountId,
    rs: await encryptRevealableSeed({ rs, password: ownPassword }),
    password: ownPassword,
  })
}
