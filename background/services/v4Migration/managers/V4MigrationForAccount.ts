/*
 * Reads wallets, accounts and secrets out of the previous version's database and brings them into
 * this one. Secrets take one path: a credential is fetched by id, its kind is checked, and it is
 * decrypted with the old password, which comes from the running migration unless the caller gives
 * one. The methods that move wallets and accounts hand over to functions in neighbouring modules
 * and pass this manager along, so those can call back for templates, keys and earlier results. In
 * resume mode the stored id mappings tell which wallet or account already has its counterpart
 * here.
 */
import { DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import {
  decryptAsync,
  encodeSensitiveTextAsync,
  encryptImportedCredential,
  ensureSensitiveTextEncoded,
} from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { WALLET_TYPE_HD, WALLET_TYPE_IMPORTED } from '@shared/constants/walletTypes'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EPasswordMode } from '@shared/enums/password'
import { IncorrectPassword, KelvraError, KelvraLocalError } from '@shared/errors'
import { compareNaturally } from '@shared/helpers/compareNaturally'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { COINTYPE_BTC, COINTYPE_STC, COINTYPE_TBTC } from '@shared/networks/coinTypes'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import type {
  V4DBAccount,
  V4DBCredential,
  V4DBDevice,
  V4DBWallet,
  V4HdCredential,
  V4ImportedCredential,
} from '@shared/types/v4Records'
import type { V4MigrationRun } from '../V4MigrationRun'
import { addMatchingAccounts } from './addMatchingAccounts'
import type { OnAccountMigrated } from './addMatchingAccounts'
import { findDerivation, findServedNetworkId } from './findDerivation'
import { migrateDevice } from './migrateDevice'
import { migrateHdWallet } from './migrateHdWallet'
import { migrateHwWallet } from './migrateHwWallet'
import { migrateImportedAccount, migrateWatchingAccount } from './migrateSingleAccount'
import { moveAccounts } from './moveAccounts'
import { readXpub } from './readXpub'
import { v4CoinTypeToNetworkId } from './v4CoinTypeToNetworkId'
import { V4MigrationManagerBase } from './V4MigrationManagerBase'

/**
 * The flags are worked out from the wallet id alone, so callers need not parse ids again.
 */
type V4WalletEntry = {
  wallet: V4DBWallet
  isHD: boolean
  isHw: boolean
  isImported: boolean
  isWatching: boolean
  isExternal: boolean
}

/**
 * The password is in its encoded form here; a plain one has to go through encodeSensitiveTextAsync
 * first, as revealV4ImportedPrivateKey does.
 */
type ToDecrypt = { v4dbCredential: V4DBCredential; encodedPassword: EncodedSensitiveText }
type ToMigrate = { v4wallet: V4DBWallet; run: V4MigrationRun }

/** Wallets, accounts, their secrets and their devices. */
export class V4MigrationForAccount extends V4MigrationManagerBase {
  async getV4Wallets(): Promise<V4WalletEntry[]> {
    const { records } = await this.v4dbHubs.v4localDb.getAllRecords({ name: 'Wallet' })
    return records
      .filter((wallet) => wallet !== null)
      .map((wallet) => {
        // A record without an account list gets an empty one, so later code can read its length or
        // loop over it.
        const { id: walletId, accounts = [] } = wallet
        return {
          wallet: { ...wallet, accounts },
          isHD: accountHelpers.isHdWallet({ walletId }),
          isHw: accountHelpers.isHwWallet({ walletId }),
          isImported: accountHelpers.isImportedWallet({ walletId }),
          isWatching: accountHelpers.isWatchingWallet({ walletId }),
          isExternal: accountHelpers.isExternalWallet({ walletId }),
        }
      })
  }

  /**
   * An HD wallet stays even without accounts, since its phrase is worth backing up by itself,
   * while an imported wallet without accounts has no key to show. HD wallets come first: for a
   * imported and b HD the comparison gives 1 - 0 = 1, which puts a after b. Within one kind the
   * ids decide.
   */
  buildV4WalletsForBackup({ v4wallets }: { v4wallets: V4WalletEntry[] }): V4WalletEntry[] {
    return v4wallets
      .filter(({ isHD, isImported, wallet }) => isHD || (isImported && wallet.accounts.length > 0))
      .toSorted((a, b) =>
        a.isHD === b.isHD ? compareNaturally(a.wallet.id, b.wallet.id) : Number(b.isHD) - Number(a.isHD),
      )
  }

  /**
   * The credential shares its id with the wallet it belongs to, which is how the wallet record is
   * found. A credential of another kind throws before anything is decrypted.
   */
  async decryptV4HdCredential({ v4dbCredential, encodedPassword }: ToDecrypt) {
    const dbCredentialRaw = readCredential<V4HdCredential>(v4dbCredential, `${WALLET_TYPE_HD}-`)
    const { id } = v4dbCredential
    const entropy = await decryptAsync({ password: encodedPassword, data: dbCredentialRaw.entropy })
    const { revealEntropyToMnemonic } = await import('@secret/phrasesAndKeys')
    try {
      return {
        mnemonic: revealEntropyToMnemonic(bytesHelpers.bytesToHex(entropy)),
        wallet: await this.v4dbHubs.v4localDb.getRecordById({ name: 'Wallet', id }),
        dbCredentialRaw,
      }
    } finally {
      // The wallet lookup is awaited inside the try, so the bytes are zeroed after it has ended,
      // whether it succeeded or threw.
      entropy.fill(0)
    }
  }

  /**
   * Here the credential's id is that of an account, not of a wallet. The result holds both the raw
   * key in hex and the form meant for users, which may be an empty string.
   */
  async decryptV4ImportedCredential({ v4dbCredential, encodedPassword }: ToDecrypt) {
    const dbCredentialRaw = readCredential<V4ImportedCredential>(v4dbCredential, `${WALLET_TYPE_IMPORTED}-`)
    const key = await decryptAsync({ password: encodedPassword, data: dbCredentialRaw.privateKey })
    const privateKey = bytesHelpers.bytesToHex(key)
    // From here on the hex string is used, so the bytes can be zeroed before the lookups that may
    // throw.
    key.fill(0)
    const account = await this.v4dbHubs.v4localDb.getRecordById({ name: 'Account', id: v4dbCredential.id })
    const { coinType } = account
    // Checked before the export, so an account whose coin type maps to no network ends in an error
    // that names the type.
    if (!v4CoinTypeToNetworkId[coinType]) {
      throw new KelvraLocalError(`Unsupported coinType for migration: ${coinType}`)
    }
    const exported = await this.exportPrivateKey({ v4account: account, privateKey, encodedPassword })
    // Starcoin falls back to the raw key with a hex prefix when there is no exported form, so ab12
    // becomes 0xab12. For other chains an empty export stays empty.
    const isStarcoin = coinType === COINTYPE_STC && privateKey
    return {
      exportedPrivateKey: exported || (isStarcoin ? hexHelpers.addHexPrefix(privateKey) : ''),
      privateKey,
      account,
      dbCredentialRaw,
    }
  }

  /** In the form in which users import it. Empty where the chain has none. */
  private async exportPrivateKey({
    v4account,
    privateKey,
    encodedPassword,
  }: {
    v4account: V4DBAccount
    privateKey: string
    encodedPassword: EncodedSensitiveText
  }): Promise<string> {
    const { serviceNetwork, servicePassword } = this.backgroundApi
    const networkId = findServedNetworkId(v4account)
    // An empty string, here and below, is an answer and not a failure: the caller then picks its
    // own fallback.
    if (!networkId) return ''
    const { xprvt, privateKey: simpleKey } = ECoreApiExportedSecretKeyType
    // UTXO accounts are exported as an extended private key, others as a plain one. The chain's
    // settings must list that type, or nothing is exported.
    const keyType = v4account.type === EDBAccountType.UTXO ? xprvt : simpleKey
    const { supportExportedSecretKeys = [] } = await serviceNetwork.getVaultSettings({ networkId })
    if (!supportExportedSecretKeys.includes(keyType)) return ''
    const { deriveInfo } = await serviceNetwork.getDeriveTypeByTemplate({
      accountId: v4account.id,
      networkId,
      template: await this.fixV4AccountTemplate({ v4account }),
    })
    // The key of today's password is at hand, another one would be stretched for these few lines.
    const password = servicePassword.getCachedPassword() ?? encodedPassword
    // The raw key is encrypted just for this call, and the same password goes along with it. The
    // two must match, because the export has to open what was encrypted here.
    return this.getCoreApi({ networkId }).imported.getExportedSecretKey({
      networkInfo: { chainId: networkHelpers.getNetworkChainId({ networkId }) },
      password,
      credentials: { imported: await encryptImportedCredential({ credential: { privateKey }, password }) },
      account: { ...v4account, impl: networkHelpers.getNetworkImpl({ networkId }) },
      keyType,
      addressEncoding: deriveInfo?.addressEncoding,
    })
  }

  async revealV4HdMnemonic({ hdWalletId }: { hdWalletId: string }) {
    return this.decryptV4HdCredential({
      v4dbCredential: await this.getV4Credential(hdWalletId),
      encodedPassword: await this.getV4Password(),
    })
  }

  async revealV4ImportedPrivateKey({
    accountId,
    password,
  }: {
    accountId: string
    /** Plain. Otherwise it is the run's. */
    password?: string
  }) {
    // A password given by the caller takes precedence and is encoded first. An empty string counts
    // as none, so the run's password is used then.
    return this.decryptV4ImportedCredential({
      v4dbCredential: await this.getV4Credential(accountId),
      encodedPassword: password
        ? await encodeSensitiveTextAsync({ text: password })
        : await this.getV4Password(),
    })
  }

  /**
   * Takes a wallet id for phrases and an account id for imported keys. A missing record is
   * reported as damaged data instead of being passed on as undefined.
   */
  private async getV4Credential(id: string): Promise<V4DBCredential> {
    const { records } = await this.v4dbHubs.v4localDb.getAllRecords({ name: 'Credential', ids: [id] })
    if (!records[0]) throw new KelvraError({ key: ETranslations.v4_migration_left_damaged })
    return records[0]
  }

  private async getV4Password(): Promise<EncodedSensitiveText> {
    // Throws when the run has no password, so that callers get a clear reason before any
    // decryption is tried.
    const password = await this.backgroundApi.serviceV4Migration.getMigrationPasswordV4()
    if (!password) throw new IncorrectPassword({ key: ETranslations.v4_migration_left_password })
    ensureSensitiveTextEncoded(password)
    return password
  }

  /**
   * Only one that was typed and proved right: unproved, it would lock out whoever has forgotten it. One that the lock page
   * would refuse fails here, and another has to be set first.
   */
  async migrateV4PasswordToV5(): Promise<boolean> {
    const { localDb, servicePassword, serviceV4Migration } = this.backgroundApi
    // False means that this app has a password already and nothing was changed. True covers two
    // cases: there was no password to carry over, or it has just been set.
    if (await localDb.isPasswordSet()) return false
    const verifyString = (await this.getV4LocalDbContext())?.verifyString
    // The plain marker of a version without a password would be one that no password opens.
    if (!verifyString || verifyString === DEFAULT_VERIFY_STRING) return true
    const password = await this.getV4Password()
    const isRight = await serviceV4Migration.verifyV4PasswordEqualToV5({ v5password: password })
    if (!isRight) throw new IncorrectPassword()
    // Reached after the check against the old verify string has passed; a refusal by setPassword
    // goes on to the caller as a rejection.
    await servicePassword.setPassword(password, EPasswordMode.PASSWORD)
    return true
  }

  /** The key of the first address, which the record may lack. */
  async fixV4AccountBtcPub({ v4account }: { v4account: V4DBAccount }): Promise<void> {
    // Works by changing the record that was passed in: pub is replaced, and nothing is returned.
    // Accounts of other coins, without an xpub or of the watching kind are left untouched, as are
    // those whose network is not found here.
    const { id: accountId, coinType, xpub } = v4account
    const isBitcoin = coinType === COINTYPE_BTC || coinType === COINTYPE_TBTC
    if (!isBitcoin || !xpub || accountHelpers.isWatchingAccount({ accountId })) return
    const networkId = v4CoinTypeToNetworkId[coinType] ?? ''
    const { serviceNetwork } = this.backgroundApi
    if (!(await serviceNetwork.getNetworkSafe({ networkId }))) return
    const { deriveInfo } = await serviceNetwork.getDeriveTypeByTemplate({
      accountId,
      networkId,
      template: await this.fixV4AccountTemplate({ v4account }),
    })
    v4account.pub = (await readXpub({ networkId, xpub, deriveInfo })).pub
  }

  /**
   * The template in the record wins over a lookup by path. Without a template, a path and a served
   * network are both needed, otherwise the result is an empty string.
   */
  async getV4AccountTemplateByPath({ v4account }: { v4account: V4DBAccount }): Promise<string> {
    const { template, path } = v4account
    const networkId = findServedNetworkId(v4account)
    if (template) return template
    if (!path || !networkId) return ''
    return (await this.backgroundApi.serviceNetwork.getDeriveTemplateByPath({ networkId, path })) ?? ''
  }

  /** Today's template that leads to the account's own path. Accounts without one keep what they say. */
  async fixV4AccountTemplate({ v4account }: { v4account: V4DBAccount }): Promise<string> {
    // The derivation found for the account comes first, even if the record has a template of its
    // own; that one serves as the fallback.
    const derivation = await findDerivation({ backgroundApi: this.backgroundApi, v4account })
    return derivation?.deriveInfo.template ?? this.getV4AccountTemplateByPath({ v4account })
  }

  async addV5WatchingAccount({
    input,
    ...account
  }: {
    networkId: string
    /** An address or an extended public key. */
    input: string
    v4account: V4DBAccount
    onAccountMigrated: OnAccountMigrated
  }): Promise<DBAccount[]> {
    const { serviceAccount } = this.backgroundApi
    return addMatchingAccounts({
      ...account,
      manager: this,
      input: { input, validateAddress: true, validateXpub: true },
      step: 'migrateWatchingAccounts addWatchingAccount',
      // The input is bound here, while the remaining options come from addMatchingAccounts, which
      // decides how to call this.
      add: (options) => serviceAccount.addWatchingAccount({ ...options, input, isUrlAccount: false }),
    })
  }

  /**
   * Finds the account that an earlier run created for this old one. Undefined stands for a first
   * run, no stored mapping, or a mapped account that no longer turns up here.
   */
  async getV5AccountInResumeMode({
    isResumeMode,
    v4accountId,
  }: {
    isResumeMode: boolean
    v4accountId: string | undefined
  }): Promise<DBAccount | undefined> {
    if (!isResumeMode || !v4accountId) return undefined
    const { localDb, simpleDb } = this.backgroundApi
    return this.v4dbHubs.logger.runAsyncWithCatch(
      async () => {
        const accountId = await simpleDb.v4MigrationResult.getV5AccountIdByV4AccountId({ v4accountId })
        return accountId ? localDb.getAccountSafe({ accountId }) : undefined
      },
      {
        name: 'Resume account migration',
        logResultFn: (account) => `result: ${v4accountId}===>${account?.id ?? ''}`,
        // A failed lookup counts as not found, so it does not stop the migration.
        errorResultFn: () => undefined,
      },
    )
  }

  /**
   * The same lookup for wallets, through the mapping of wallet ids. The caller cannot tell a
   * failed lookup from a wallet that has not moved yet; both give undefined.
   */
  async getV5WalletInResumeMode({
    isResumeMode,
    v4walletId,
  }: {
    isResumeMode: boolean
    v4walletId: string | undefined
  }): Promise<DBWallet | undefined> {
    if (!isResumeMode || !v4walletId) return undefined
    const { localDb, simpleDb } = this.backgroundApi
    return this.v4dbHubs.logger.runAsyncWithCatch(
      async () => {
        const walletId = await simpleDb.v4MigrationResult.getV5WalletIdByV4WalletId({ v4walletId })
        return walletId ? localDb.getWalletSafe({ walletId }) : undefined
      },
      {
        name: 'Resume wallet migration',
        logResultFn: (wallet) => `result: ${v4walletId}===>${wallet?.id ?? ''}`,
        errorResultFn: () => undefined,
      },
    )
  }

  /** Never rejects, as the others below: what stays behind stands in the run's list. */
  async migrateHdWallet({ v4wallet, run }: ToMigrate): Promise<void> {
    await migrateHdWallet({ manager: this, v4wallet, run })
  }

  async migrateHwWallet({ v4wallet, run }: ToMigrate): Promise<void> {
    await migrateHwWallet({ manager: this, v4wallet, run })
  }

  migrateDevice({ v4wallet, v4device }: { v4wallet: V4DBWallet; v4device: V4DBDevice | undefined }) {
    return migrateDevice({ manager: this, v4wallet, v4device })
  }

  async migrateImportedAccounts({ v4wallet, run }: ToMigrate): Promise<void> {
    // Imported and watching accounts share one routine for going through the wallet; what differs
    // is the function that moves a single account.
    await moveAccounts({ manager: this, v4wallet, run, move: migrateImportedAccount })
  }

  async migrateWatchingAccounts({ v4wallet, run }: ToMigrate): Promise<void> {
    await moveAccounts({ manager: this, v4wallet, run, move: migrateWatchingAccount })
  }
}

/**
 * The kind is an id prefix that ends in a hyphen. The text is parsed before the prefix is checked,
 * so broken JSON throws first, whatever the id says.
 */
function readCredential<Credential>({ id, credential }: V4DBCredential, kind: string): Credential {
  const raw: Credential = JSON.parse(credential)
  if (!id.startsWith(kind)) throw new KelvraLocalError(`Unsupported credential type: ${id}`)
  return raw
}
