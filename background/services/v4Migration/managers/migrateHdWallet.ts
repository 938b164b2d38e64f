/*
 * Rebuilds a wallet from its recovery phrase and creates its accounts again by derivation, then
 * links old ids to new ones in simpleDb. The wallet must exist first, since its id is what indexed
 * accounts, derived accounts and imported keys are made from. Accounts with a known derivation go
 * in batches per network and derive type; the others have their private key exported from the new
 * wallet's credential and come in as imported accounts. Each account advances the progress once,
 * whether it moved or not.
 */
import { encodeSensitiveTextAsync } from '@secret/index'
import { v4migrationAtom } from '@background/states/atoms'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { KelvraError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { ETranslations } from '@shared/locale/ETranslations'
import { COINTYPE_ETH } from '@shared/networks/coinTypes'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { V4DBAccount, V4DBWallet } from '@shared/types/v4Records'
import type { V4MigrationRun } from '../V4MigrationRun'
import { addIndexedAccounts } from './addIndexedAccounts'
import { attempt } from './attempt'
import { isSameAddress, requireServedNetworkId } from './findDerivation'
import { importPrivateKey } from './migrateSingleAccount'
import { planAccounts } from './planAccounts'
import type { DerivedAccount } from './planAccounts'
import { readAvatar } from './readAvatar'
import type { V4MigrationForAccount } from './V4MigrationForAccount'

/** As many as are derived in one call. */
const ACCOUNTS_AT_ONCE = 20

type Migration = { manager: V4MigrationForAccount; run: V4MigrationRun }
type MovedWallet = { walletId: string; isNewWallet: boolean }

/** A phrase that has its wallet here already brings its accounts into that one. */
export async function migrateHdWallet({
  v4wallet,
  ...migration
}: Migration & { v4wallet: V4DBWallet }): Promise<void> {
  const { manager, run } = migration
  await attempt({ ...migration, kind: 'wallet', name: v4wallet.name }, async () => {
    // Read before the wallet is made, so that a failure here leaves no wallet without its
    // accounts.
    const v4accounts = await manager.getV4AccountsOfWallet({ v4wallet })
    const wallet = await findOrCreateWallet({ ...migration, v4wallet })
    const { derived, others } = await planAccounts({ ...migration, v4accounts })
    await addIndexedAccounts({ manager, ...wallet, accounts: derived })
    for (const batch of planBatches(derived)) await createAccounts({ ...migration, ...wallet, batch })
    for (const v4account of others) {
      await attempt({ ...migration, kind: 'account', name: v4account.name }, () =>
        importDerivedKey({ manager, ...wallet, v4account }),
      )
      run.onAccountDone()
    }
  })
}

async function findOrCreateWallet({
  manager,
  run: { isResumeMode },
  v4wallet,
}: Migration & { v4wallet: V4DBWallet }): Promise<MovedWallet> {
  const { serviceAccount, serviceVudadCloudSync, simpleDb } = manager.backgroundApi
  const { id: v4id, name, backuped } = v4wallet
  const known = await manager.getV5WalletInResumeMode({ isResumeMode, v4walletId: v4id })
  if (known) return { walletId: known.id, isNewWallet: true }
  const { mnemonic } = await manager.revealV4HdMnemonic({ hdWalletId: v4id })
  const { backedUpMark } = await v4migrationAtom.get()
  // Noted before the wallet is created. If a run stops after the creation but before saveWallet,
  // the next one gets isOverrideWallet true for a wallet that the migration itself made; wasBegun
  // true then still makes it count as new, and its name is offered after all.
  const wasBegun = await simpleDb.v4MigrationResult.beginWallet({ v4id })
  const { wallet, isOverrideWallet = false } = await serviceAccount.createHDWallet({
    mnemonic: await encodeSensitiveTextAsync({ text: mnemonic }),
    avatarInfo: readAvatar(v4wallet),
    // Or the user, who has just written the phrase down, would have to do so again before receiving.
    isWalletBackedUp: backuped || backedUpMark[v4id],
  })
  const isNewWallet = !isOverrideWallet || wasBegun
  if (isNewWallet) {
    await serviceVudadCloudSync.syncManagers.wallet.offerNames([{ ...wallet, name }])
  }
  await simpleDb.v4MigrationResult.saveWallet({ v4id, v5id: wallet.id })
  return { walletId: wallet.id, isNewWallet }
}

/** Network by network: one by one takes several times as long. */
function planBatches(accounts: DerivedAccount[]): DerivedAccount[][] {
  // A Map keeps the order of insertion, so places follow their first account. 45 accounts of one
  // network and derive type become batches of 20, 20 and 5; the same network with another derive
  // type starts a batch of its own.
  const places = new Map<string, DerivedAccount[]>()
  for (const account of accounts) {
    const place = `${account.networkId} ${account.deriveType}`
    const known = places.get(place)
    if (known) known.push(account)
    else places.set(place, [account])
  }
  return [...places.values()].flatMap((items) => splitIntoChunks({ items, size: ACCOUNTS_AT_ONCE }))
}

async function createAccounts({
  walletId,
  batch,
  ...migration
}: Migration & MovedWallet & { batch: DerivedAccount[] }): Promise<void> {
  const [first] = batch
  if (!first) return
  const { manager, run } = migration
  const { serviceAccount, simpleDb } = manager.backgroundApi
  // All accounts of a batch share network and derive type, so the first one speaks for them.
  const { networkId, deriveType, v4account } = first
  const create = async () => {
    // Its accounts need a login at their server. They are made when the user opens the network.
    if (networkHelpers.isLightningNetworkByNetworkId(networkId)) return
    const indexes = batch.map(({ index }) => index)
    const { accounts } = await serviceAccount.addHDOrHWAccountsFn({
      walletId,
      networkId,
      deriveType,
      indexes,
    })
    // Matched by index and not by position, so the result may be shorter than the batch or in
    // another order.
    const created = new Map(accounts.map((account) => [account.pathIndex, account]))
    const moved = batch.flatMap((account) => {
      const v5account = created.get(account.index)
      // An account counts as moved only if the derived address is the old one. Otherwise it is
      // reported by name and gets no link between the ids, while the rest of the batch goes on.
      if (v5account && isSameAddress(v5account, account.v4account)) {
        return [{ v4id: account.v4account.id, v5id: v5account.id }]
      }
      const { name } = account.v4account
      run.notMoved.push({ kind: 'account', name, reason: { key: ETranslations.v4_migration_left_address } })
      return []
    })
    await simpleDb.v4MigrationResult.saveAccounts(moved)
  }
  // A single account is where the retry below ends: attempt deals with its failure, and the
  // progress moves on either way.
  if (batch.length === 1) {
    await attempt({ ...migration, kind: 'account', name: v4account.name }, create)
    run.onAccountDone()
    return
  }
  try {
    await create()
    // Counted only once the whole batch is through. Counting earlier would count accounts twice
    // when the batch fails and each is tried again alone.
    for (const _account of batch) run.onAccountDone()
  } catch {
    // One that fails must not keep the others from being made.
    for (const single of batch) {
      await createAccounts({ ...migration, walletId, isNewWallet: false, batch: [single] })
    }
  }
}

/** Of a path that wallets don't have any more. As an imported account, it keeps its coins within reach. */
async function importDerivedKey({
  manager,
  walletId,
  v4account,
}: MovedWallet & { manager: V4MigrationForAccount; v4account: V4DBAccount }): Promise<void> {
  const { localDb, servicePassword } = manager.backgroundApi
  const networkId = requireServedNetworkId(v4account)
  const { path, address, coinType } = v4account
  // Checked before the password prompt, so that nobody is asked for an account that can't be
  // exported anyway.
  if (coinType !== COINTYPE_ETH || !path) {
    throw new KelvraError({ key: ETranslations.v4_migration_left_unsupported })
  }
  const { password } = await servicePassword.promptPasswordVerify()
  // This is the credential of the wallet made here, not of the old one; together with the old path
  // it yields the key.
  const { credential } = await localDb.getCredential(walletId)
  const exported = await manager.getCoreApi({ networkId }).hd.getExportedSecretKey({
    networkInfo: { chainId: networkHelpers.getNetworkChainId({ networkId }) },
    password,
    credentials: { hd: credential },
    account: { path, address },
    keyType: ECoreApiExportedSecretKeyType.privateKey,
  })
  // importPrivateKey expects bare hex, without the prefix.
  const privateKey = hexHelpers.stripHexPrefix(exported)
  await importPrivateKey({ manager, v4account, networkId, privateKey })
}
