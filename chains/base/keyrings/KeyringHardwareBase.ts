import { buildPathFromTemplate, slicePathTemplate } from '@shared/accounts/derivationPaths'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import { KelvraInternalError, ResponseUnexpectTypeError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { DevicePath } from '../hardware/addToPaths'
import { convertDeviceError } from '../hardware/convertDeviceError'
import { convertDeviceResponse } from '../hardware/convertDeviceResponse'
import { isPublicKey } from '../hardware/isPublicKey'
import type {
  HardwareSdk,
  HardwareSdkMethod,
  HardwareSdkResponse,
  HwAddressOptions,
  HwAllNetworkAddress,
  HwAllNetworkAddressPayload,
  HwAllNetworkAddressRequest,
  HwExtraInfo,
  PreparedAccount,
  PrepareHardwareAccountsParams,
} from '../types'
import type { VaultBase } from '../VaultBase'
import type { AddressInfo, BuildAddressesInfo } from './AddressInfo'
import { EVaultKeyringTypes } from './EVaultKeyringTypes'
import { KeyringBase } from './KeyringBase'

type DeviceAddress = { path: string; address: string }
type DevicePublicKey = { path: string; xpub: string; xpubSegwit?: string }
type DeviceAnswer = HwAllNetworkAddressPayload & { path: string }
type WithExtraInfo = { __hwExtraInfo__?: HwExtraInfo }

/** A chain's own question for the addresses or public keys at some paths. */
type PathQuestion = (sdk: HardwareSdk) => HardwareSdkMethod<{ bundle: DevicePath[] }, DeviceAnswer[]>

/** What a chain asks its device for. An address's path is the prefix, "/" and the suffix with its index. */
type DeviceBatch = {
  connectId: string
  deviceId: string
  pathPrefix: string
  pathSuffix: string
  template: string
  coinName?: string
  /** Takes the place of the path. */
  receiveAddressPath?: string
  /** By the position in the batch. */
  showOnDevice: (position: number) => boolean
}

type DeviceCall<Item> = (batch: DeviceBatch) => Promise<HardwareSdkResponse<(Item & WithExtraInfo)[]>>

type DeviceAccountsParams<Item> = BatchParams & {
  readAccount: (account: { path: string; payload: HwAllNetworkAddressPayload }) => Item
}

type BatchParams = { params: PrepareHardwareAccountsParams; usedIndexes: number[] }

/** Keys on a hardware device. */
export abstract class KeyringHardwareBase<Vault extends VaultBase = VaultBase> extends KeyringBase<Vault> {
  override readonly keyringType = EVaultKeyringTypes.hardware
  /** The chain's name in the device's protocol. */
  readonly hwSdkNetwork: string | undefined = undefined

  getHardwareSDKInstance({ connectId }: { connectId: string }): Promise<HardwareSdk> {
    return this.backgroundApi.serviceHardware.getSDKInstance({ connectId })
  }

  /** For chains that have several addresses for a path. */
  protected async getDeviceOptions(_account: {
    addressEncoding?: EAddressEncodings
  }): Promise<HwAddressOptions> {
    return {}
  }

  override async buildHwAllNetworkPrepareAccountsParams({
    template,
    index,
    addressEncoding,
  }: {
    template: string
    index: number
    addressEncoding?: EAddressEncodings
  }): Promise<HwAllNetworkAddressRequest | undefined> {
    const { hwSdkNetwork: network } = this
    if (!network) return undefined
    const options = await this.getDeviceOptions({ addressEncoding })
    return { network, path: buildPathFromTemplate({ template, index }), showOnKelvra: false, ...options }
  }

  /** For chains whose device gives one address for each path. */
  async basePrepareAccountsByAddress({
    params,
    getAddresses: question,
    readAccount = ({ address, pub }) => ({ address, publicKey: typeof pub === 'string' ? pub : '' }),
  }: {
    params: PrepareHardwareAccountsParams
    getAddresses?: PathQuestion
    /** Where the account needs more than that address, or another form of it. */
    readAccount?: (
      told: DeviceAnswer & { address: string },
    ) => Omit<AddressInfo, 'path'> | Promise<Omit<AddressInfo, 'path'>>
  }): Promise<PreparedAccount[]> {
    const accounts = await this.basePrepareHdNormalAccounts(params, {
      buildAddressesInfo: async ({ usedIndexes }) => {
        const answers = await this.askForPaths({ params, usedIndexes, question })
        return Promise.all(
          answers.map(async ({ __hwExtraInfo__, ...told }) => {
            const address = checkIsDefined(told.address, 'The device gave no address')
            return { ...(await readAccount({ ...told, address })), path: told.path, __hwExtraInfo__ }
          }),
        )
      },
    })
    // Once stored, an account without an address could neither be opened nor be added again.
    const isWhole = accounts.every(({ addressDetail }) => addressDetail?.isValid && addressDetail.address)
    if (!isWhole) throw new ResponseUnexpectTypeError()
    return accounts
  }

  /** For chains whose accounts go by one public key for each path, whatever address the device may write. */
  basePrepareAccountsByPublicKey({
    params,
    getPublicKeys: question,
    writeAddress,
    isUtxo = false,
  }: {
    params: PrepareHardwareAccountsParams
    getPublicKeys?: PathQuestion
    writeAddress: (publicKey: string) => string
    isUtxo?: boolean
  }): Promise<PreparedAccount[]> {
    const options: { buildAddressesInfo: BuildAddressesInfo } = {
      buildAddressesInfo: async ({ usedIndexes }) => {
        const answers = await this.askForPaths({ params, usedIndexes, question })
        return answers.map(({ path, publicKey: key, pub = key, __hwExtraInfo__ }) => {
          const publicKey = typeof pub === 'string' ? pub.replace(/^0x/, '') : ''
          // Also of nothing, an address can be written: what is sent there is lost.
          if (!isPublicKey(publicKey)) throw new ResponseUnexpectTypeError()
          return { path, publicKey, address: writeAddress(publicKey), __hwExtraInfo__ }
        })
      },
    }
    return isUtxo
      ? this.basePrepareHdUtxoAccounts(params, options)
      : this.basePrepareHdNormalAccounts(params, options)
  }

  /** Of chains whose accounts go by public keys: as the device itself writes them and, if wanted, shows them. */
  protected async baseBatchGetAddresses({
    params,
    getAddresses: question,
  }: {
    params: PrepareHardwareAccountsParams
    getAddresses: PathQuestion
  }): Promise<{ path: string; address: string }[]> {
    const answers = await this.askForPaths({ params, usedIndexes: params.indexes, question })
    return answers.map(({ path, address }) => ({
      path,
      address: checkIsDefined(address, 'The device gave no address'),
    }))
  }

  /** One answer for each path: to the chain's own question or, if it has none, to the one for several chains. */
  private askForPaths({
    params,
    usedIndexes,
    question,
  }: BatchParams & { question?: PathQuestion }): Promise<(DeviceAnswer & WithExtraInfo)[]> {
    const { deviceCommonParams } = params.deviceParams
    const ask: DeviceCall<DeviceAnswer> | undefined =
      question &&
      (async ({ connectId, deviceId, template, showOnDevice }) => {
        const sdk = await this.getHardwareSDKInstance({ connectId })
        const bundle = usedIndexes.map((index, position) => ({
          path: buildPathFromTemplate({ template, index }),
          showOnKelvra: showOnDevice(position),
        }))
        return question(sdk)(connectId, deviceId, { ...deviceCommonParams, bundle })
      })
    const readAccount = ({ path, payload }: { path: string; payload: HwAllNetworkAddressPayload }) => ({
      ...payload,
      path,
    })
    return this.askDevice({
      params,
      usedIndexes,
      call: (request) => this.getDeviceAccounts({ params, usedIndexes, request, readAccount, ask }),
    })
  }

  /** `ask` gives what the device answers, or throws what went wrong. */
  protected async getDevice(given: DeviceParams | undefined) {
    const { dbDevice, deviceCommonParams } = checkIsDefined(given, 'The device is missing')
    const { connectId, deviceId } = dbDevice
    const sdk = await this.getHardwareSDKInstance(dbDevice)
    const ask = <Question extends object, Answer>(
      call: (sdk: HardwareSdk) => HardwareSdkMethod<NoInfer<Question>, Answer>,
      question: Question,
    ): Promise<Answer> =>
      convertDeviceResponse(() => call(sdk)(connectId, deviceId, { ...deviceCommonParams, ...question }))
    return { ask }
  }

  /** With the account whose key is on the device. Each question names its path. */
  protected async getDeviceSigner(given: DeviceParams | undefined) {
    const [device, account] = await Promise.all([this.getDevice(given), this.vault.getAccount()])
    const { path } = account
    const ask = <Question extends object, Answer>(
      call: (sdk: HardwareSdk) => HardwareSdkMethod<{ path: string } & NoInfer<Question>, Answer>,
      question: Question,
    ): Promise<Answer> => device.ask(call, { path, ...question })
    return { ask, account }
  }

  /** A device shows one after the other. */
  protected async signInTurn<Message>(
    messages: Message[],
    sign: (message: Message) => Promise<string>,
  ): Promise<string[]> {
    const signatures: string[] = []
    for (const message of messages) signatures.push(await sign(message))
    return signatures
  }

  /** One address for each index, in their order. */
  baseGetDeviceAccountAddresses<Item extends DeviceAddress>({
    sdkGetAddressFn,
    ...batch
  }: BatchParams & { sdkGetAddressFn: DeviceCall<Item> }): Promise<(Item & WithExtraInfo)[]> {
    return this.askDevice({ ...batch, call: sdkGetAddressFn })
  }

  baseGetDeviceAccountPublicKeys({
    sdkGetPublicKeysFn,
    ...batch
  }: BatchParams & { sdkGetPublicKeysFn: DeviceCall<DevicePublicKey> }): Promise<
    (DevicePublicKey & WithExtraInfo)[]
  > {
    return this.askDevice({ ...batch, call: sdkGetPublicKeysFn })
  }

  /**
   * What a device has told already, when it was asked for several chains at once. Nothing when it wasn't, or not for
   * all of these accounts.
   */
  async getAllNetworkPrepareAccounts<Item>({
    params: { hwAllNetworkPrepareAccountsResponse: answers },
    usedIndexes,
    hwSdkNetwork,
    options = {},
    buildPath,
    buildResultAccount,
  }: BatchParams & {
    hwSdkNetwork: string
    options?: HwAddressOptions
    buildPath: (params: { index: number }) => string | Promise<string>
    buildResultAccount: (params: { account: HwAllNetworkAddress; index: number }) => Item
  }): Promise<HardwareSdkResponse<(Item & WithExtraInfo)[]> | undefined> {
    const items: (Item & WithExtraInfo)[] = []
    for (const index of usedIndexes) {
      const path = await buildPath({ index })
      const question = Object.entries({ ...options, network: hwSdkNetwork, path })
      const account = answers?.find((answer) =>
        question.every(([name, value]) => Reflect.get(answer, name) === value),
      )
      if (!account) return undefined
      if (account.success === false) return account
      const __hwExtraInfo__ = { rootFingerprint: account.payload?.root_fingerprint }
      items.push({ ...buildResultAccount({ account, index }), __hwExtraInfo__ })
    }
    return { success: true, payload: items }
  }

  /**
   * What the device has told already or, where it hasn't been asked for several chains at once, what it tells now:
   * through `ask`, for a chain that has a question of its own.
   */
  async getDeviceAccounts<Item>({
    request,
    ask = (batch) => this.askForAllNetworks({ ...batch, ...accounts }),
    ...accounts
  }: DeviceAccountsParams<Item> & {
    request: DeviceBatch
    ask?: DeviceCall<Item>
  }): Promise<HardwareSdkResponse<(Item & WithExtraInfo)[]>> {
    return (await this.readDeviceAccounts(accounts)) ?? ask(request)
  }

  private async readDeviceAccounts<Item>({
    params,
    usedIndexes,
    readAccount,
  }: DeviceAccountsParams<Item>): Promise<HardwareSdkResponse<(Item & WithExtraInfo)[]> | undefined> {
    const { template } = params.deriveInfo
    return this.getAllNetworkPrepareAccounts({
      params,
      usedIndexes,
      options: await this.getDeviceOptions(params.deriveInfo),
      hwSdkNetwork: checkIsDefined(this.hwSdkNetwork),
      buildPath: async ({ index }) =>
        checkIsDefined(await this.buildHwAllNetworkPrepareAccountsParams({ template, index })).path,
      buildResultAccount: ({ account }) =>
        readAccount({ path: account.path, payload: (account.success !== false && account.payload) || {} }),
    })
  }

  private async askForAllNetworks<Item>({
    connectId,
    deviceId,
    showOnDevice,
    params,
    ...accounts
  }: DeviceBatch & DeviceAccountsParams<Item>): Promise<HardwareSdkResponse<(Item & WithExtraInfo)[]>> {
    const { deviceParams, deriveInfo } = params
    const sdk = await this.getHardwareSDKInstance({ connectId })
    const bundle = await Promise.all(
      accounts.usedIndexes.map(async (index, position) => {
        const question = await this.buildHwAllNetworkPrepareAccountsParams({ ...deriveInfo, index })
        return { ...checkIsDefined(question), showOnKelvra: showOnDevice(position) }
      }),
    )
    const answer = await sdk.allNetworkGetAddress(connectId, deviceId, {
      ...deviceParams.deviceCommonParams,
      bundle,
    })
    if (!answer.success) return answer
    const told = { ...params, hwAllNetworkPrepareAccountsResponse: answer.payload }
    const found = await this.readDeviceAccounts({ ...accounts, params: told })
    return found ?? { success: true, payload: [] }
  }

  private async askDevice<Item>({
    params: { deviceParams, deriveInfo, chainExtraParams },
    usedIndexes,
    call,
  }: BatchParams & { call: DeviceCall<Item> }): Promise<(Item & WithExtraInfo)[]> {
    const { dbDevice, confirmOnDevice } = deviceParams
    const { template, coinName } = deriveInfo
    const { pathPrefix } = slicePathTemplate(template)
    const lastPosition = usedIndexes.length - 1
    const response = await call({
      connectId: dbDevice.connectId,
      deviceId: dbDevice.deviceId,
      pathPrefix,
      pathSuffix: template.slice(pathPrefix.length + 1),
      template,
      coinName,
      receiveAddressPath: chainExtraParams?.receiveAddressPath,
      showOnDevice: (position) =>
        confirmOnDevice === EConfirmOnDeviceType.EveryItem ||
        (confirmOnDevice === EConfirmOnDeviceType.LastItem && position === lastPosition),
    })
    if (!response.success) throw convertDeviceError(response.payload)
    if (response.payload.length !== usedIndexes.length) throw new KelvraInternalError('Unable to get address')
    return response.payload.map((item) => ({ ...item, __hwExtraInfo__: item.__hwExtraInfo__ ?? {} }))
  }
}
