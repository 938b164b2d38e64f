import { addressFromPublicKey } from '@alephium/web3'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import { convertDeviceResponse } from '../../base/hardware/convertDeviceResponse'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { checkBuiltTx } from '../transactions/checkBuiltTx'
import { readEncodedTx } from '../transactions/encodedTx'

const { hexToBytes, textToHex } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'alph'

  /** Sites want an address of the first group: the device looks for one below the account's path. */
  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    const { deviceCommonParams } = params.deviceParams
    return this.basePrepareHdNormalAccounts(params, {
      buildAddressesInfo: ({ usedIndexes }) =>
        this.baseGetDeviceAccountAddresses({
          params,
          usedIndexes,
          sdkGetAddressFn: (request) =>
            this.getDeviceAccounts({
              params,
              usedIndexes,
              request,
              readAccount: ({ path, payload }) => toAccount({ path, ...payload }),
              ask: async ({ connectId, deviceId, template, showOnDevice }) => {
                const sdk = await this.getHardwareSDKInstance({ connectId })
                const bundle = usedIndexes.map((index, position) => ({
                  path: buildPathFromTemplate({ template, index }),
                  includePublicKey: true,
                  showOnKelvra: showOnDevice(position),
                }))
                const question = { ...deviceCommonParams, bundle }
                const answer = await sdk.alephiumGetAddress(connectId, deviceId, question)
                return answer.success ? { success: true, payload: answer.payload.map(toAccount) } : answer
              },
            }),
        }),
    })
  }

  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    const { encodedTx, rawTxUnsigned: rawTx = '' } = unsignedTx.rawTxUnsigned
      ? unsignedTx
      : await this.vault.renewUnsignedTx(unsignedTx)
    const [{ sdk, device, common, account }, { isTestnet }] = await Promise.all([
      this.getSigner(deviceParams),
      this.getNetwork(),
    ])
    const { address, pub } = account
    const { txId } = checkBuiltTx({
      encodedTx: readEncodedTx(encodedTx),
      unsignedTx: rawTx,
      address,
      isTestnet,
    })
    const { signature } = await convertDeviceResponse(() =>
      sdk.alephiumSignTransaction(...device, { ...common, rawTx }),
    )
    const isOwn = secp256k1.verify(hexToBytes(signature), hexToBytes(txId), hexToBytes(pub), {
      prehash: false,
    })
    if (!isOwn) throw new KelvraLocalError(`The signature isn’t that of ${address}`)
    return { txid: txId, rawTx: JSON.stringify({ unsignedTx: rawTx, signature }), signature, encodedTx }
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { sdk, device, common } = await this.getSigner(deviceParams)
    const signatures: string[] = []
    // A device takes one after the other.
    for (const { message, type: messageType } of messages) {
      const question = { ...common, messageHex: textToHex(message), messageType }
      const { signature = '' } = await convertDeviceResponse(() =>
        sdk.alephiumSignMessage(...device, question),
      )
      signatures.push(signature)
    }
    return signatures
  }

  private async getSigner(deviceParams: DeviceParams | undefined) {
    const signer = await this.getDeviceSigner(deviceParams)
    const { path, relPath } = signer.account
    return { ...signer, common: { ...signer.common, path: relPath ? `${path}/${relPath}` : path } }
  }
}

/** The key of the address may stand below the path: it signs there. */
function toAccount({
  path,
  address = '',
  publicKey = '',
  derivedPath = path,
}: {
  path: string
  address?: string
  publicKey?: string
  derivedPath?: unknown
}) {
  if (!publicKey || addressFromPublicKey(publicKey) !== address) {
    throw new KelvraLocalError('The device gave an address of another key')
  }
  if (derivedPath === path) return { path, address, publicKey }
  if (typeof derivedPath === 'string' && derivedPath.startsWith(`${path}/`)) {
    return { path, address, publicKey, relPath: derivedPath.slice(path.length + 1) }
  }
  throw new KelvraLocalError('The device gave an address of another account')
}
