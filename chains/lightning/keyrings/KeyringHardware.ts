import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { buildLnToBtcPath } from '@shared/accounts/lightningIds'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraInternalError, KelvraLocalError, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { stableStringify } from '@shared/helpers/stableStringify'
import { IMPL_BTC, IMPL_TBTC } from '@shared/networks/chainImpls'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  HwAllNetworkAddressRequest,
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { verifyBtcMessage } from '../../btc/messages/verifyBtcMessage'
import { getBtcForkNetwork } from '../../btc/sdk/btcForkNetworks'
import { convertBtcForkXpub } from '../../btc/sdk/extendedKeys'
import { getAddressFromXpub } from '../../btc/sdk/getAddressFromXpub'
import { ClientLightning } from '../client/ClientLightning'
import { checkIsTestnet } from '../checkIsTestnet'
import type { LightningSignedTx } from '../payments/LightningSignedTx'
import type { ApiMessage, LightningSigner } from './LightningSigner'
import { registerAccounts } from './registerAccounts'
import { signPayment } from './signPayment'

const addressEncoding = EAddressEncodings.P2WPKH

/** Devices know Lightning accounts as the Bitcoin accounts that they are. */
export class KeyringHardware extends KeyringHardwareBase implements LightningSigner {
  private readonly isTestnet = checkIsTestnet(this)
  private readonly client = new ClientLightning({
    callServer: this.backgroundApi.callServer,
    isTestnet: this.isTestnet,
  })

  override readonly hwSdkNetwork: string = this.isTestnet ? 'tbtc' : 'btc'

  buildLnToBtcPath({ template, index }: { template: string; index: number }): string {
    const [purpose, coin] = template.split('/').slice(1)
    return buildLnToBtcPath({ path: `m/${purpose}/${coin}/${index}'`, isTestnet: this.isTestnet })
  }

  override async buildHwAllNetworkPrepareAccountsParams(account: {
    template: string
    index: number
  }): Promise<HwAllNetworkAddressRequest> {
    return { network: this.hwSdkNetwork, path: this.buildLnToBtcPath(account), showOnKelvra: false }
  }

  override async prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    const { client } = this
    const network = getBtcForkNetwork(this.impl)
    const relPath = buildUtxoAddressRelPath()
    const accounts = await this.basePrepareHdNormalAccounts(params, {
      buildAddressesInfo: async ({ usedIndexes }) => {
        const batch = { params, usedIndexes }
        const keys = await this.baseGetDeviceAccountPublicKeys({
          ...batch,
          sdkGetPublicKeysFn: (request) =>
            this.getDeviceAccounts({
              ...batch,
              request,
              readAccount: ({ path, payload: { xpub = '' } }) => ({ path, xpub }),
            }),
        })
        return keys.map(({ path, xpub: given, __hwExtraInfo__ }) => {
          const xpub = convertBtcForkXpub({ btcForkNetwork: network, xpub: given, addressEncoding })
          const found = getAddressFromXpub({ network, xpub, relativePaths: [relPath], addressEncoding })
          return { address: found.addresses[relPath] ?? '', publicKey: xpub, path, relPath, __hwExtraInfo__ }
        })
      },
    })
    const sign = (message: Omit<ApiMessage, 'password'>) =>
      this.signApiMessage({ ...message, password: '', deviceParams: params.deviceParams })
    return registerAccounts({ accounts, client, isTestnet: this.isTestnet, sign })
  }

  async signApiMessage({ msgPayload, ...signer }: ApiMessage): Promise<string> {
    return this.signText({ ...signer, text: stableStringify(msgPayload) })
  }

  override async signTransaction(params: SignTransactionParams): Promise<LightningSignedTx> {
    const { client } = this
    const account = await this.vault.getAccount()
    return signPayment({ ...params, account, client, isTestnet: this.isTestnet, signer: this })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const account = await this.vault.getAccount()
    const { normalizedAddress: address } = account.addressDetail
    const path = buildLnToBtcPath({ path: account.path, isTestnet: this.isTestnet })
    return this.signInTurn(messages, async ({ message }) => {
      const signature = await this.signText({ text: message, address, path, deviceParams })
      return JSON.stringify({ message, signature })
    })
  }

  /** The address that logs in at a service, by LUD-04. */
  async lnurlAuth({
    lnurlDetail: { tag, url, k1 = '' },
    deviceParams,
  }: {
    lnurlDetail: LnurlDetails
    deviceParams?: DeviceParams
  }): Promise<string> {
    if (tag !== 'login') throw new KelvraLocalError('lnurl-auth: invalid tag')
    const callback = new URL(url)
    const { ask } = await this.getDevice(deviceParams)
    const { signature, publickey } = await ask((sdk) => sdk.lnurlAuth, { domain: callback.hostname, k1 })
    if (!signature || !publickey) throw new KelvraInternalError('Unable to get signature or publickey')
    callback.searchParams.set('sig', signature)
    callback.searchParams.set('key', publickey)
    callback.searchParams.set('t', String(Date.now()))
    return callback.toString()
  }

  /** The Bitcoin network whose keys the account has. */
  private get impl(): string {
    return this.isTestnet ? IMPL_TBTC : IMPL_BTC
  }

  /** With the key of the account's first address. */
  private async signText({
    text,
    address,
    path,
    deviceParams,
  }: Pick<ApiMessage, 'address' | 'path' | 'deviceParams'> & { text: string }): Promise<string> {
    const { ask } = await this.getDevice(deviceParams)
    const network = getBtcForkNetwork(this.impl)
    const { signature } = await ask((sdk) => sdk.btcSignMessage, {
      path: `${path}/${buildUtxoAddressRelPath()}`,
      coin: network.coinName,
      messageHex: bytesHelpers.bytesToHex(bytesHelpers.utf8ToBytes(text)),
    })
    if (verifyBtcMessage({ network, message: text, address, signature })) return signature
    throw new SignedOtherwiseError(`The signature isn’t that of ${address}`)
  }

  protected override async getDevice(deviceParams: DeviceParams | undefined) {
    const { connectId, deviceId } = deviceParams?.dbDevice ?? {}
    if (deviceParams && !(connectId && deviceId)) {
      throw new KelvraLocalError('connectId and deviceId is required')
    }
    return super.getDevice(deviceParams)
  }
}
