/*
 * Gives the background's callers one place for all work on wallets, while the work itself is done
 * elsewhere. Most methods hand their arguments, together with the service's backgroundApi, to a
 * function of the same name; plain reads and the temporary status go straight to localDb. The one
 * piece of state held here is the semaphore for creating HD wallets from an encrypted seed.
 * Results and failures reach the caller as the called function gives them.
 */
import type { WalletListOptions } from '@background/dbs/local/wallets/getWallets'
import { Semaphore } from '@shared/helpers/Semaphore'
import type { DBWallet } from '@shared/types/dbWallet'
import { backgroundMethod } from '../../../api/backgroundMethod'
import { ServiceBase } from '../../../api/ServiceBase'
import type { DelegatedArgs } from '@background/api/DelegatedArgs'
import { checkIsWalletNotBackedUp } from './checkIsWalletNotBackedUp'
import { createHDWallet } from './createHDWallet'
import { createHDWalletWithRs } from './createHDWalletWithRs'
import { createHWHiddenWallet } from './createHWHiddenWallet'
import { createHWWallet } from './createHWWallet'
import { createHWWalletBase } from './createHWWalletBase'
import { createMnemonic } from './createMnemonic'
import { createQrWallet } from './createQrWallet'
import { getAllHwQrWalletWithDevice } from './getAllHwQrWalletWithDevice'
import { getAllWallets } from './getAllWallets'
import { getWalletDeviceParams } from './getWalletDeviceParams'
import { insertWalletOrder } from './insertWalletOrder'
import { removeWallet } from './removeWallet'
import { getHDAccountMnemonic, getTonImportedAccountMnemonic } from './revealMnemonic'
import { saveTonImportedAccountMnemonic } from './saveTonImportedAccountMnemonic'
import { setWalletNameAndAvatar } from './setWalletNameAndAvatar'
import { validateMnemonic } from './validateMnemonic'
import { existsHwStandardWallet, getAccountDeviceSafe, isBtcOnlyFirmwareByWalletId } from './walletDevices'

type ById = { walletId: string }

/** Makes, lists, changes and removes wallets. Phrases go in and out encoded. */
export class ServiceAccountWallets extends ServiceBase {
  /**
   * Belongs to the instance, so calls take turns only when they go through the same service
   * object.
   */
  private readonly hdWalletCreations = new Semaphore()

  @backgroundMethod()
  createMnemonic() {
    // Gets no backgroundApi, unlike most methods here, and neither does validateMnemonic: both
    // work without the stores that it gives access to.
    return createMnemonic()
  }

  @backgroundMethod()
  validateMnemonic(mnemonic: string) {
    return validateMnemonic(mnemonic)
  }

  @backgroundMethod()
  createHDWallet(args: DelegatedArgs<typeof createHDWallet>) {
    // The argument type is derived from the function, so a change to its parameters shows up here
    // and at the callers. backgroundApi comes after the spread and so wins over a field of that
    // name in args. The same holds for the other methods built this way.
    return createHDWallet({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  createHDWalletWithRs(args: DelegatedArgs<typeof createHDWalletWithRs>) {
    const { backgroundApi } = this
    // The whole creation runs inside the semaphore, so a second call begins only when the first
    // has ended. Moving part of the work out of the callback would let two creations overlap. The
    // caller still gets the created result, or the failure, of its own call.
    return this.hdWalletCreations.runExclusive(() => createHDWalletWithRs({ ...args, backgroundApi }))
  }

  @backgroundMethod()
  saveTonImportedAccountMnemonic(args: DelegatedArgs<typeof saveTonImportedAccountMnemonic>) {
    return saveTonImportedAccountMnemonic({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  createHWWallet(args: DelegatedArgs<typeof createHWWallet>) {
    return createHWWallet({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  createHWWalletBase(args: DelegatedArgs<typeof createHWWalletBase>) {
    return createHWWalletBase({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  createHWHiddenWallet(args: DelegatedArgs<typeof createHWHiddenWallet>) {
    return createHWHiddenWallet({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  createQrWallet(args: DelegatedArgs<typeof createQrWallet>) {
    return createQrWallet({ ...args, backgroundApi: this.backgroundApi })
  }

  /** Makes a wallet that was created for the time of a dialog a lasting one. */
  @backgroundMethod()
  restoreTempCreatedWallet({ walletId }: ById) {
    // Goes through setWalletTempStatus, so there is one place that writes the status. Nothing else
    // about the wallet is passed on.
    return this.setWalletTempStatus({ walletId, isTemp: false })
  }

  @backgroundMethod()
  setWalletTempStatus({ walletId, isTemp }: ById & { isTemp: boolean }) {
    // Works in both directions: true marks a wallet as temporary, false makes it last.
    return this.backgroundApi.localDb.setWalletTempStatus({ walletId, isTemp })
  }

  @backgroundMethod()
  removeWallet(args: DelegatedArgs<typeof removeWallet>) {
    return removeWallet({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getWalletDeviceParams(args: DelegatedArgs<typeof getWalletDeviceParams>) {
    return getWalletDeviceParams({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAllWallets() {
    return getAllWallets({ backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAllHwQrWalletWithDevice(args: DelegatedArgs<typeof getAllHwQrWalletWithDevice> = {}) {
    // All arguments are optional, so a call without any is valid and passes on backgroundApi
    // alone.
    return getAllHwQrWalletWithDevice({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  existsHwStandardWallet(args: DelegatedArgs<typeof existsHwStandardWallet>) {
    return existsHwStandardWallet({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAccountDeviceSafe(args: DelegatedArgs<typeof getAccountDeviceSafe>) {
    return getAccountDeviceSafe({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  isBtcOnlyFirmwareByWalletId(args: DelegatedArgs<typeof isBtcOnlyFirmwareByWalletId>) {
    return isBtcOnlyFirmwareByWalletId({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  checkIsWalletNotBackedUp(args: DelegatedArgs<typeof checkIsWalletNotBackedUp>) {
    return checkIsWalletNotBackedUp({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getHDAccountMnemonic(args: DelegatedArgs<typeof getHDAccountMnemonic>) {
    // The result is a recovery phrase, even if encoded, so it shouldn't end up in logs or in
    // stored state. The same goes for the next method.
    return getHDAccountMnemonic({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getTonImportedAccountMnemonic(args: DelegatedArgs<typeof getTonImportedAccountMnemonic>) {
    return getTonImportedAccountMnemonic({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  setWalletNameAndAvatar(args: DelegatedArgs<typeof setWalletNameAndAvatar>) {
    return setWalletNameAndAvatar({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  insertWalletOrder(args: DelegatedArgs<typeof insertWalletOrder>) {
    return insertWalletOrder({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getWallet(args: ById) {
    // Callers that can't be sure that the wallet still exists have getWalletSafe below.
    return this.backgroundApi.localDb.getWallet(args)
  }

  @backgroundMethod()
  getWalletSafe(args: ById) {
    // The lookup for choices that may name no wallet or one that is gone. buildActiveAccountInfo
    // uses the same localDb method, with an empty id when nothing is chosen, and then shows no
    // wallet.
    return this.backgroundApi.localDb.getWalletSafe(args)
  }

  @backgroundMethod()
  getWallets(options?: WalletListOptions) {
    // Without options localDb applies its own defaults, as undefined is passed on unchanged.
    return this.backgroundApi.localDb.getWallets(options)
  }

  @backgroundMethod()
  getWalletDevice(args: ById) {
    return this.backgroundApi.localDb.getWalletDevice(args)
  }

  @backgroundMethod()
  getWalletDeviceSafe(args: { walletId?: string; dbWallet?: DBWallet }) {
    // Accepts the id, the wallet record or both. A caller that has read the wallet already can
    // hand it over, as getFocusedWalletInfo does.
    return this.backgroundApi.localDb.getWalletDeviceSafe(args)
  }

  @backgroundMethod()
  getAllDevices() {
    // Takes no wallet: the devices are read as a whole, not by what belongs to one wallet.
    return this.backgroundApi.localDb.getAllDevices()
  }
}
