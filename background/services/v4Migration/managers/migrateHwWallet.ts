/*
 * Moves a hardware wallet using stored data alone. The device record comes first, because the
 * wallet is created on it; then come the indexed accounts, and last the account records, which are
 * put together from the old extended key or address instead of being asked from the device. A
 * record is written only if the address read from that data matches the old one. Accounts without
 * a known derivation are just reported, as no private key is at hand to import them by.
 */
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { FIRST_EVM_ADDRESS_PATH } from '@shared/constants/derivationPaths'
import { InvalidAddress, KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { V4DBAccount, V4DBWallet } from '@shared/types/v4Records'
import type { V4MigrationRun } from '../V4MigrationRun'
import { addIndexedAccounts } from './addIndexedAccounts'
import { attempt } from './attempt'
import { isSameAddress } from './findDerivation'
import { planAccounts } from './planAccounts'
import type { DerivedAccount } from './planAccounts'
import { readXpub } from './readXpub'
import type { V4MigrationForAccount } from './V4MigrationForAccount'

type Migration = { manager: V4MigrationForAccount; run: V4MigrationRun; v4wallet: V4DBWallet }
type MovedWallet = { walletId: string; isNewWallet: boolean }

/** Without the device: its accounts are made of the public keys and addresses that it told the previous version. */
export async function migrateHwWallet(migration: Migration): Promise<void> {
  const { manager, run, v4wallet } = migration
  await attempt({ ...migration, kind: 'wallet', name: v4wallet.name }, async () => {
    const v4accounts = await manager.getV4AccountsOfWallet({ v4wallet })
    const wallet = await findOrCreateWallet({ ...migration, v4accounts })
    const { derived, others } = await planAccounts({ ...migration, v4accounts })
    await addIndexedAccounts({ manager, ...wallet, accounts: derived })
    // One at a time, each in its own attempt, so that a record that is refused doesn't hold up the
    // next.
    for (const account of derived) {
      await attempt({ ...migration, kind: 'account', name: account.v4account.name }, () =>
        addAccount({ manager, ...wallet, account }),
      )
      run.onAccountDone()
    }
    for (const { name } of others) {
      const reason = { key: ETranslations.v4_migration_left_unsupported }
      run.notMoved.push({ kind: 'account', name, reason })
      run.onAccountDone()
    }
  })
}

async function findOrCreateWallet({
  manager,
  run: { isResumeMode },
  v4wallet,
  v4accounts,
}: Migration & { v4accounts: V4DBAccount[] }): Promise<MovedWallet> {
  const { backgroundApi, v4dbHubs } = manager
  const { localDb, serviceVudadCloudSync, simpleDb } = backgroundApi
  const { id: v4id, associatedDevice, passphraseState = '', name } = v4wallet
  const known = await manager.getV5WalletInResumeMode({ isResumeMode, v4walletId: v4id })
  if (known) return { walletId: known.id, isNewWallet: true }
  // A wallet without an associated device asks for no records. records[0] is then undefined,
  // migrateDevice returns undefined, and the wallet is reported as damaged before anything is
  // created for it.
  const ids = associatedDevice ? [associatedDevice] : []
  const { records } = await v4dbHubs.v4localDb.getAllRecords({ name: 'Device', ids })
  const device = await manager.migrateDevice({ v4wallet, v4device: records[0] ?? undefined })
  if (!device) throw new KelvraError({ key: ETranslations.v4_migration_left_damaged })
  // Must come before the hidden wallet is created, which would otherwise have no wallet to be
  // shown under.
  if (passphraseState) await ensureStandardWallet({ manager, device })
  // Noted before the creation: if a run stops before saveWallet, the next one finds the wallet in
  // place, and wasBegun tells that it isn't one the user had already.
  const wasBegun = await simpleDb.v4MigrationResult.beginWallet({ v4id })
  const { wallet, isOverrideWallet = false } = await localDb.createHwWallet({
    device,
    features: device.featuresInfo ?? {},
    passphraseState,
    // Answered from the old accounts, which spares asking the device. Without an account at that
    // path the answer is undefined.
    getFirstEvmAddressFn: async () => v4accounts.find(({ path }) => path === FIRST_EVM_ADDRESS_PATH)?.address,
  })
  const isNewWallet = !isOverrideWallet || wasBegun
  if (isNewWallet) {
    await serviceVudadCloudSync.syncManagers.wallet.offerNames([{ ...wallet, name }])
  }
  await simpleDb.v4MigrationResult.saveWallet({ v4id, v5id: wallet.id })
  return { walletId: wallet.id, isNewWallet }
}

/** Hidden wallets are shown below it only. */
async function ensureStandardWallet({
  manager: { backgroundApi },
  device,
}: {
  manager: V4MigrationForAccount
  device: RefilledDevice
}): Promise<void> {
  const { localDb } = backgroundApi
  const walletId = accountHelpers.buildHwWalletId({ dbDeviceId: device.id })
  // Leaves a standard wallet that exists as it is, be it the user's own or one made for an earlier
  // hidden wallet of the same device.
  if (await localDb.getWalletSafe({ walletId })) return
  const features = device.featuresInfo ?? {}
  await localDb.createHwWallet({ device, features, passphraseState: '', isMockedStandardHwWallet: true })
}

async function addAccount({
  manager,
  account,
  walletId,
}: MovedWallet & { manager: V4MigrationForAccount; account: DerivedAccount }): Promise<void> {
  const { localDb, simpleDb } = manager.backgroundApi
  const { networkId, v4account } = account
  // Throws before anything is written if the data doesn't fit, so no half-built account gets into
  // the wallet.
  const record = await buildAccount({ manager, walletId, account })
  await localDb.addAccountsToWallet({
    walletId,
    allAccountsBelongToNetworkId: networkId,
    accounts: [record],
  })
  // Linked only after the record is stored; the other way round, a stop in between would leave a
  // link to an account that doesn't exist.
  await simpleDb.v4MigrationResult.saveAccounts([{ v4id: v4account.id, v5id: record.id }])
}

async function buildAccount({
  manager,
  walletId,
  account: { networkId, deriveType, deriveInfo, index, v4account },
}: {
  walletId: string
  manager: V4MigrationForAccount
  account: DerivedAccount
}): Promise<DBAccount> {
  const { name, path, pub = '' } = v4account
  const known = await readPublicData({ networkId, deriveInfo, v4account })
  // A key that leads elsewhere would have the user receive coins at somebody else's address.
  if (!isSameAddress(known, v4account)) {
    throw new KelvraError({ key: ETranslations.v4_migration_left_address })
  }
  const indexedAccountId = accountHelpers.buildIndexedAccountId({ walletId, index })
  // The order matters: what follows the spread wins over the public data. pub falls back to the
  // old record's, which is what happens when only an address could be read, since pub is then
  // empty.
  return {
    ...known,
    id: await manager.backgroundApi.serviceAccount.getDbAccountIdFromIndexedAccountId({
      indexedAccountId,
      networkId,
      deriveType,
    }),
    name,
    path,
    template: deriveInfo.template,
    pathIndex: index,
    indexedAccountId,
    pub: known.pub || pub,
  }
}

/**
 * The fields that public data alone can fill. Id, name, path, template and index are added by
 * buildAccount.
 */
type PublicData = Pick<
  DBAccount,
  'type' | 'impl' | 'coinType' | 'pub' | 'address' | 'addresses' | 'xpub' | 'xpubSegwit' | 'relPath'
>

/** In the form in which this version keeps it. */
async function readPublicData({
  networkId,
  deriveInfo,
  v4account: { address, xpub, type, coinType },
}: Pick<DerivedAccount, 'networkId' | 'deriveInfo' | 'v4account'>): Promise<PublicData> {
  const chain = await vaultFactory.getChainOnlyVault({ networkId })
  // The extended key is preferred, as it gives the addresses and relPath, too. A missing or
  // refused key leads on to the plain address below.
  if (xpub && (await chain.validateXpub(xpub)).isValid) {
    const watched = await readXpub({ networkId, xpub, deriveInfo })
    const { impl, pub, addresses, xpubSegwit, relPath } = watched
    // type, coinType and xpub stay those of the old record; the rest is what the chain read from
    // the key.
    return { type, impl, coinType, pub, address: watched.address, addresses, xpub, xpubSegwit, relPath }
  }
  // The normalized form is stored, not the old spelling.
  const { isValid, normalizedAddress } = await chain.validateAddress(address)
  if (!isValid || !normalizedAddress) throw new InvalidAddress()
  // An old record with an extended key that the chain refused still gets a relative path, and its
  // one address is filed under it. Without such a key, relPath is undefined and addresses stays
  // empty.
  const relPath = xpub ? accountHelpers.buildUtxoAddressRelPath() : undefined
  return {
    type,
    impl: networkHelpers.getNetworkImpl({ networkId }),
    coinType,
    pub: '',
    address: normalizedAddress,
    addresses: relPath ? { [relPath]: normalizedAddress } : {},
    xpub,
    relPath,
  }
}
