import { base58 } from '@scure/base'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { convertDeviceResponse } from '../../base/hardware/convertDeviceResponse'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { buildMessageBytes } from '../messages/buildMessageBytes'
import { OffchainMessage } from '../messages/OffchainMessage'
import { attachDeviceSignature, getSignedBytes, readDeviceSignature } from './attachDeviceSignature'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'sol'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({
      params,
      getAddresses: (sdk) => sdk.solGetAddress,
      readAccount: ({ address }) => ({ address, publicKey: bytesToHex(base58.decode(address)) }),
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { sdk, device, common, account } = await this.getDeviceSigner(deviceParams)
    const { address: signerAddress } = account
    const rawTx = bytesToHex(getSignedBytes({ encodedTx, signerAddress }))
    const { signature } = await convertDeviceResponse(() =>
      sdk.solSignTransaction(...device, { ...common, rawTx }),
    )
    return attachDeviceSignature({ encodedTx, signature, signerAddress })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const signer = await this.getDeviceSigner(deviceParams)
    return this.signInTurn(messages, (unsignedMsg) => this.signOne({ ...signer, unsignedMsg }))
  }

  /** A device puts the header of an off-chain message together itself, and shows what it says. */
  private async signOne({
    sdk,
    device,
    common,
    account: { address: signerAddress },
    unsignedMsg,
  }: Awaited<ReturnType<KeyringHardware['getDeviceSigner']>> & {
    unsignedMsg: UnsignedMessage
  }): Promise<string> {
    const { kind, bytes } = buildMessageBytes({ unsignedMsg, signerAddress })
    const message = utf8ToBytes(unsignedMsg.message)
    const messageHex = bytesToHex(message)
    if (kind === 'plain') {
      const { signature } = await convertDeviceResponse(() =>
        sdk.solSignMessage(...device, { ...common, messageHex }),
      )
      return base58.encode(readDeviceSignature({ signature, bytes, signerAddress }))
    }
    const domain = OffchainMessage.processApplicationDomain(unsignedMsg.applicationDomain)
    const { signature, pub } = await convertDeviceResponse(() =>
      sdk.solSignOffchainMessage(...device, {
        ...common,
        messageHex,
        messageVersion: 0,
        messageFormat: OffchainMessage.guessMessageFormat(message),
        ...(kind === 'standardOffchain' && { applicationDomainHex: bytesToHex(domain) }),
      }),
    )
    if (base58.encode(hexToBytes(pub)) !== signerAddress) {
      throw new SignedOtherwiseError(`The signature isn’t that of ${signerAddress}`)
    }
    return base58.encode(hexToBytes(signature))
  }
}
