/*
 * Prepares accounts and signs for a device that is reached by showing it one QR code and scanning
 * another. Accounts are derived from exported keys that the wallet record holds; the device is
 * asked again only to verify addresses or to sign. Both of these make a fresh request id, build a
 * request and send it through `exchange`, and the answer has to carry the same id, since a scanned
 * code may belong to an earlier request.
 */
import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import { getShortXfp } from '@shared/accounts/walletFingerprints'
import { KelvraErrorAirGapInvalidQrCode, NotImplemented } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { generateUUID } from '@shared/helpers/generateUUID'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { Semaphore } from '@shared/helpers/Semaphore'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { findAirGapAccount } from '../airGap/findAirGapAccount'
import type { FoundAirGapAccount } from '../airGap/findAirGapAccount'
import { KelvraRequestDeviceQR } from '../airGap/KelvraRequestDeviceQR'
import { readAirGapSignature } from '../airGap/readAirGapSignature'
import { UR_DEFAULT_ORIGIN } from '../airGap/UR_DEFAULT_ORIGIN'
import { UR_IMPL_TO_DEVICE_CHAIN_MAP } from '../airGap/UR_IMPL_TO_DEVICE_CHAIN_MAP'
import type { AirGapSdk, AirGapUR, PreparedAccount, PrepareQrAccountsParams } from '../types'
import type { VaultBase } from '../VaultBase'
import type { AddressInfo } from './AddressInfo'
import { EVaultKeyringTypes } from './EVaultKeyringTypes'
import { KeyringBase } from './KeyringBase'

/** What a chain builds its sign request from. */
type AirGapSignRequest = {
  path: string
  account: NetworkAccount
  chainId: string
  requestId: string
  /**
   * Already put through `getShortXfp`, unlike the one in a verify request, which goes out as the
   * wallet has it.
   */
  xfp: string
}

/** There is one screen and one camera. */
const exchangeLock = new Semaphore()

/** Keys on a device that sees and shows QR codes only. */
export abstract class KeyringQrBase<Vault extends VaultBase = VaultBase> extends KeyringBase<Vault> {
  override readonly keyringType = EVaultKeyringTypes.qr

  /** From an address's path to the one whose key the device exports. */
  normalizeGetMultiAccountsPath(_params: { path: string }): string {
    // Reached from `listMissingKeys` as soon as one key is missing, so a chain that lists its keys
    // has to override this.
    throw new NotImplemented()
  }

  /** How accounts stand below an exported key, with the placeholder of the index. */
  async getChildPathTemplates(): Promise<{ childPathTemplates: string[] }> {
    return { childPathTemplates: [] }
  }

  /** What the device has to know of the chain beside a path, to show an address. */
  async getVerifyAddressChainParams(): Promise<Record<string, unknown>> {
    // Spread before `chain` and `path` in the verify request, so an override can't replace those
    // two.
    return {}
  }

  /** By the keys that the device exported. */
  basePrepareAccountsByPublicKey(
    params: PrepareQrAccountsParams,
    readPublicKey: (found: FoundAirGapAccount & { index: number }) => string,
  ): Promise<PreparedAccount[]> {
    return this.basePrepareHdNormalAccounts(params, {
      buildAddressesInfo: async ({ usedIndexes }) => {
        // Verifying leaves the stored keys aside, and its results have no public key, as only
        // addresses are taken from the answer.
        if (params.isVerifyAddressAction) {
          return this.verifyQrWalletAddressByTwoWayScan(params, { indexes: usedIndexes })
        }
        // Checked after the branch above: a chain without key code can still verify addresses.
        const coreApi = checkIsDefined(this.coreApi)
        const [wallet, networkInfo] = await Promise.all([this.getWallet(), this.getCoreApiNetworkInfo()])
        // Keeps the order of the indexes, by which `prepareIndexedAccounts` matches each address
        // to its index and name.
        return Promise.all(
          usedIndexes.map(async (index) => {
            const found = await this.findAirGapAccountInPrepareAccounts(params, { index, wallet })
            const publicKey = readPublicKey({ ...found, index })
            const address = await coreApi.getAddressFromPublic({ publicKey, networkInfo })
            // The path comes after the spread, so it wins over one from the key code; the
            // account's id is built from it.
            return { ...address, path: found.fullPath }
          }),
        )
      },
    })
  }

  /** Gives the signature as hex. */
  baseSignDataByQrcode({
    sdk,
    ...data
  }: {
    /** The chain's part of it. */
    sdk: AirGapSdk['sol']
    dataType: number
    signData: string
  }): Promise<string> {
    return this.baseSignByQrcode({
      signRequestUrBuilder: async ({ account: { address }, requestId, path, xfp }) => {
        // An empty `xfp` would still count as defined, so `|| undefined` makes it fail here,
        // before a code is shown.
        checkIsDefined(xfp || undefined, 'xfp not found')
        return sdk.generateSignRequest({ ...data, requestId, path, xfp, address, origin: UR_DEFAULT_ORIGIN })
      },
      signedResultBuilder: async ({ signatureUr, requestId }) =>
        readAirGapSignature({ read: () => sdk.parseSignature(signatureUr), requestId }),
    })
  }

  /** The result builder must refuse an answer to another request. */
  async baseSignByQrcode<Result>({
    signRequestUrBuilder,
    signedResultBuilder,
  }: {
    signRequestUrBuilder: (request: AirGapSignRequest) => Promise<AirGapUR>
    signedResultBuilder: (answer: { signatureUr: AirGapUR; requestId: string }) => Promise<Result>
  }): Promise<Result> {
    const requestId = generateUUID()
    const [account, chainId, { xfp = '' }] = await Promise.all([
      this.vault.getAccount(),
      this.getNetworkChainId(),
      this.getWallet(),
    ])
    const { path } = account
    const request = { path, account, chainId, requestId, xfp: getShortXfp({ xfp }) }
    // The request is built before the lock is taken, so a builder that is slow or throws doesn't
    // hold up other exchanges.
    const signatureUr = await this.exchange(await signRequestUrBuilder(request))
    return signedResultBuilder({ signatureUr, requestId })
  }

  async findAirGapAccountInPrepareAccounts(
    { deriveInfo: { template } }: PrepareQrAccountsParams,
    { index, wallet }: { index: number; wallet: RefilledWallet },
  ): Promise<FoundAirGapAccount> {
    // A wallet without exported keys is searched as an empty list.
    const accounts = wallet.airGapAccountsInfo?.accounts ?? []
    return findAirGapAccount({ accounts, template, index, ...(await this.getChildPathTemplates()) })
  }

  /** The keys without which these accounts can't be derived, and which the device hasn't exported yet. */
  async listMissingKeys({
    deriveInfo: { template },
    indexes,
  }: Pick<PrepareQrAccountsParams, 'deriveInfo' | 'indexes'>): Promise<{ chain: string; paths: string[] }> {
    const [wallet, impl, templates] = await Promise.all([
      this.getWallet(),
      this.getNetworkImpl(),
      this.getChildPathTemplates(),
    ])
    const accounts = wallet.airGapAccountsInfo?.accounts ?? []
    // Searches with the same inputs as `findAirGapAccountInPrepareAccounts`, so both agree on
    // which keys are there.
    const found = indexes.map((index) => findAirGapAccount({ accounts, template, index, ...templates }))
    const paths = found
      .filter(({ airGapAccount }) => !airGapAccount)
      .map(({ fullPath }) => this.normalizeGetMultiAccountsPath({ path: fullPath }))
    // Several accounts can hang below one exported key: if the paths of indexes 0 and 1 normalize
    // to the same one, it is asked for once. A chain that isn't in the map goes by its own `impl`.
    return { chain: UR_IMPL_TO_DEVICE_CHAIN_MAP[impl] ?? impl, paths: [...new Set(paths)] }
  }

  /** Lets the device derive the addresses itself, so that they can be compared with the app's. */
  async verifyQrWalletAddressByTwoWayScan(
    { deriveInfo: { template } }: Pick<PrepareQrAccountsParams, 'deriveInfo'>,
    {
      indexes,
      receiveAddressPath,
    }: {
      indexes: number[]
      /** Of an account with many addresses: the one that is meant. */
      receiveAddressPath?: string
    },
  ): Promise<AddressInfo[]> {
    const requestId = generateUUID()
    const [{ xfp = '' }, impl, chainParams] = await Promise.all([
      this.getWallet(),
      this.getNetworkImpl(),
      this.getVerifyAddressChainParams(),
    ])
    const chain = UR_IMPL_TO_DEVICE_CHAIN_MAP[impl] ?? impl
    // A receive path takes the place of the indexes: indexes 0 and 1 alone give two paths and two
    // results, but with a receive path there is one of each.
    const paths = receiveAddressPath
      ? [receiveAddressPath]
      : indexes.map((index) => buildPathFromTemplate({ template, index }))
    const request = new KelvraRequestDeviceQR({
      requestId,
      xfp,
      method: 'verifyAddress',
      params: paths.map((path) => ({ ...chainParams, chain, path })),
    })
    const { data } = KelvraRequestDeviceQR.fromUR(await this.exchange(request.toUR()))
    // Refused before an address is read, as a well-formed answer to another request would
    // otherwise be compared with the app's addresses.
    if (data.requestId !== requestId) throw new KelvraErrorAirGapInvalidQrCode({ autoToast: true })
    // Follows the order of `paths`, not of the answer. One path without an address fails the whole
    // call, so no partial list is returned.
    return paths.map((path) => ({
      path,
      publicKey: '',
      address: findAddress({ answers: data.result, path }),
    }))
  }

  private exchange(ur: AirGapUR): Promise<AirGapUR> {
    // The lock belongs to the module, not to an instance, so keyrings of different chains and
    // wallets take turns too.
    return exchangeLock.runExclusive(() => this.backgroundApi.serviceQrWallet.exchangeAirGapUR({ ur }))
  }

  private getWallet(): Promise<RefilledWallet> {
    // The keyring keeps no copy: each operation asks the database again.
    return this.backgroundApi.localDb.getWallet({ walletId: this.walletId })
  }
}

/**
 * What was scanned can have any shape, so it is checked step by step: an answer that isn't a list,
 * has no entry with exactly this path, or has an address that isn't a string ends in the same
 * error. If a path occurs twice, the first entry counts.
 */
function findAddress({ answers, path }: { answers: unknown; path: string }): string {
  const answer = Array.isArray(answers)
    ? answers.find((item: unknown) => isPlainObject(item) && item.path === path)
    : undefined
  const address: unknown = isPlainObject(answer) ? answer.address : undefined
  if (typeof address !== 'string') throw new KelvraErrorAirGapInvalidQrCode({ autoToast: true })
  return address
}
