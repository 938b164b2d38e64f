import {
  buildPathFromTemplate,
  buildUtxoAddressRelPath,
  removePathLastSegment,
} from '@shared/accounts/derivationPaths'
import { isTaprootPath } from '@shared/accounts/taproot'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import { AddressNotSupportSignMethodError, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { readDeviceSigned } from '../../base/hardware/readDeviceSigned'
import type { AddressInfo } from '../../base/keyrings/AddressInfo'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  HwAllNetworkAddressRequest,
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import type { BtcCoreChainApi } from '../core/types'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { convertBtcForkXpub } from '../sdk/extendedKeys'
import { readEncodedTx } from '../transactions/readEncodedTx'
import { buildDeviceTransaction } from './buildDeviceTransaction'
import { describeOwnKeys } from './describeOwnKeys'
import { finishPsbt } from './finishPsbt'
import { readSignedTx } from './readSignedTx'

/** Keys of the Bitcoin family on a hardware device, which shows what it signs. */
export abstract class KeyringHardwareBtcBase extends KeyringHardwareBase {
  abstract override readonly coreApi: BtcCoreChainApi
  abstract override readonly hwSdkNetwork: string

  /** The account's path, above its addresses. */
  buildPrepareAccountsPrefixedPath({ template, index }: { template: string; index: number }): string {
    return removePathLastSegment({ path: buildPathFromTemplate({ template, index }), removeCount: 2 })
  }

  override async buildHwAllNetworkPrepareAccountsParams(account: {
    template: string
    index: number
  }): Promise<HwAllNetworkAddressRequest> {
    const path = this.buildPrepareAccountsPrefixedPath(account)
    return { network: this.hwSdkNetwork, path, showOnKelvra: false }
  }

  override async prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    const { addressEncoding } = params.deriveInfo
    const network = await this.getBtcForkNetwork()
    const relPath = buildUtxoAddressRelPath()
    return this.basePrepareHdUtxoAccounts(params, {
      buildAddressesInfo: async ({ usedIndexes }) => {
        const batch = { params, usedIndexes }
        const keys = await this.baseGetDeviceAccountPublicKeys({
          ...batch,
          sdkGetPublicKeysFn: (request) =>
            this.getDeviceAccounts({
              ...batch,
              request,
              readAccount: ({ path, payload: { xpub = '', xpubSegwit = '' } }) => ({
                path,
                xpub,
                xpubSegwit,
              }),
            }),
        })
        return Promise.all(
          keys.map(async ({ path, xpub: given, xpubSegwit, __hwExtraInfo__ }): Promise<AddressInfo> => {
            const xpub = convertBtcForkXpub({ btcForkNetwork: network, xpub: given, addressEncoding })
            const found = await this.coreApi.getAddressFromXpub({
              network,
              xpub,
              relativePaths: [relPath],
              addressEncoding,
            })
            return {
              address: found.addresses[relPath] ?? '',
              publicKey: found.publicKeys[relPath] ?? '',
              path,
              relPath,
              xpub,
              xpubSegwit: xpubSegwit || found.xpubSegwit,
              addresses: found.addresses,
              __hwExtraInfo__,
            }
          }),
        )
      },
    })
  }

  /** The device derives and, if wanted, shows the addresses itself. */
  override async batchGetAddresses(
    params: PrepareHardwareAccountsParams,
  ): Promise<{ path: string; address: string }[]> {
    const { indexes: usedIndexes, deviceParams } = params
    const coin = (await this.getCoinName()).toLowerCase()
    const found = await this.baseGetDeviceAccountAddresses({
      params,
      usedIndexes,
      sdkGetAddressFn: async ({ connectId, deviceId, template, receiveAddressPath, showOnDevice }) => {
        const sdk = await this.getHardwareSDKInstance({ connectId })
        const answer = await sdk.btcGetAddress(connectId, deviceId, {
          ...deviceParams.deviceCommonParams,
          bundle: usedIndexes.map((index, position) => ({
            path: receiveAddressPath || buildPathFromTemplate({ template, index }),
            coin,
            showOnKelvra: showOnDevice(position),
          })),
        })
        if (!answer.success) return answer
        return {
          success: true,
          payload: answer.payload.map(({ path = '', address = '' }) => ({ path, address })),
        }
      },
    })
    return found.map(({ path, address }) => ({ path, address }))
  }

  override async signTransaction(params: SignTransactionParams): Promise<SignedTx<BtcEncodedTx>> {
    const encodedTx = readEncodedTx(params.unsignedTx.encodedTx)
    const { psbtHex, inputsToSign, inputs } = encodedTx
    if (psbtHex && inputsToSign) return this.signPsbt(params)
    const deviceParams = checkIsDefined(params.deviceParams, 'The device is missing')
    const previousTxs = await this.vault.collectTxsByApi([...new Set(inputs.map(({ txid }) => txid))])
    const transaction = buildDeviceTransaction({ coin: await this.getCoinName(), encodedTx, previousTxs })
    const { ask } = await this.getDevice(deviceParams)
    const { serializedTx } = await ask((sdk) => sdk.btcSignTransaction, transaction)
    const network = await this.getBtcForkNetwork()
    return readDeviceSigned(() => readSignedTx({ rawTx: serializedTx, encodedTx, network }))
  }

  async signPsbt({
    unsignedTx,
    deviceParams,
    signOnly,
  }: SignTransactionParams): Promise<SignedTx<BtcEncodedTx>> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const [coin, network, { account, btcExtraInfo }, { ask }] = await Promise.all([
      this.getCoinName(),
      this.getBtcForkNetwork(),
      this.vault.prepareBtcSignExtraInfo({ unsignedTx }),
      this.getDevice(deviceParams),
    ])
    const bundle = [{ path: account.path, coin }]
    const [key] = await ask((sdk) => sdk.btcGetPublicKey, { bundle })
    const unsignedPsbt = describeOwnKeys({
      psbtHex: checkIsDefined(encodedTx.psbtHex),
      addressToPath: btcExtraInfo.addressToPath,
      network,
      xpub: checkIsDefined(account.xpub),
      fingerprint: checkIsDefined(key).root_fingerprint,
      encoding: (await this.vault.validateAddress(account.address)).encoding,
    })
    const { psbt: signedPsbt } = await ask((sdk) => sdk.btcSignPsbt, { psbt: unsignedPsbt, coin })
    return finishPsbt({ unsignedPsbt, signedPsbt, encodedTx, network, signOnly })
  }

  override async signMessage({
    messages,
    deviceParams,
    chainExtraParams,
  }: SignMessageParams): Promise<string[]> {
    const [account, coin, { ask }] = await Promise.all([
      this.vault.getAccount(),
      this.getCoinName(),
      this.getDevice(deviceParams),
    ])
    const { receiveAddressPath } = chainExtraParams ?? {}
    const ownPath = `${account.path}/${account.relPath ?? buildUtxoAddressRelPath()}`
    const path = typeof receiveAddressPath === 'string' ? receiveAddressPath : ownPath
    return this.signInTurn(messages, async (unsignedMsg) => {
      const dAppSignType = getDeviceSignType({ unsignedMsg, isTaproot: isTaprootPath(account.path) })
      const messageHex = bytesHelpers.bytesToHex(bytesHelpers.utf8ToBytes(unsignedMsg.message))
      const noScriptType = unsignedMsg.sigOptions?.noScriptType === true || undefined
      const question = { path, coin, messageHex, dAppSignType, noScriptType }
      const { signature } = await ask((sdk) => sdk.btcSignMessage, question)
      const { message } = unsignedMsg
      const { valid } = await this.vault.verifyMessage({ message, address: account.address, signature })
      if (valid) return signature
      throw new SignedOtherwiseError(`The signature isn’t that of ${account.address}`)
    })
  }

  private async getBtcForkNetwork() {
    return getBtcForkNetwork(await this.getNetworkImpl())
  }

  private async getCoinName(): Promise<string> {
    return this.coreApi.getCoinName({ network: await this.getBtcForkNetwork() })
  }
}

/** Sites and BIP-322 get their signatures from taproot accounts only. The app's own form needs no type. */
function getDeviceSignType({
  unsignedMsg: { type, payload },
  isTaproot,
}: {
  unsignedMsg: UnsignedMessage
  isTaproot: boolean
}): string | undefined {
  if (!type) return undefined
  const isSpecial = (isPlainObject(payload) && payload.isFromDApp === true) || type !== EMessageTypesBtc.ECDSA
  if (!isSpecial) return undefined
  if (!isTaproot) throw new AddressNotSupportSignMethodError({ info: { type: 'Taproot' } })
  return type
}
