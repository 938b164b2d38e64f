/*
 * Has a hardware device give addresses and sign for Solana. What the device should sign is worked
 * out here as well, and each signature is verified against those bytes before it is passed on. So
 * a device that signs something else, or with another key, leads to an error and not to a broken
 * result.
 */
import { base58 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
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

const { bytesToHex, utf8ToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'sol'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({
      params,
      getAddresses: (sdk) => sdk.solGetAddress,
      // The address is the public key in base58, so decoding it saves a second question to the
      // device.
      readAccount: ({ address }) => ({ address, publicKey: bytesToHex(base58.decode(address)) }),
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    const { address: signerAddress } = account
    // Only the message part of the transaction, without the signature slots. This throws before
    // the device is asked if the account isn't among the signers.
    const rawTx = bytesToHex(getSignedBytes({ encodedTx, signerAddress }))
    const { signature } = await ask(
      (sdk) =>
        (...call) =>
          sdk.solSignTransaction(...call),
      { rawTx },
    )
    return attachDeviceSignature({ encodedTx, signature, signerAddress })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const signer = await this.getDeviceSigner(deviceParams)
    return this.signInTurn(messages, (unsignedMsg) => this.signOne({ ...signer, unsignedMsg }))
  }

  /** A device puts the header of an off-chain message together itself, and shows what it says. */
  private async signOne({
    ask,
    account: { address: signerAddress },
    unsignedMsg,
  }: Awaited<ReturnType<KeyringHardware['getDeviceSigner']>> & {
    unsignedMsg: UnsignedMessage
  }): Promise<string> {
    // The bytes are what the signature must cover, header included. The device gets just the text
    // and has to arrive at the same bytes.
    const { kind, bytes } = buildMessageBytes({ unsignedMsg, signerAddress })
    const message = utf8ToBytes(unsignedMsg.message)
    const messageHex = bytesToHex(message)
    if (kind === 'plain') {
      const { signature } = await ask((sdk) => sdk.solSignMessage, { messageHex })
      return base58.encode(readDeviceSignature({ signature, bytes, signerAddress }))
    }
    const domain = OffchainMessage.processApplicationDomain(unsignedMsg.applicationDomain)
    // Version, format and domain go into the header that the device builds. If one of them differs
    // from what buildMessageBytes used, the signature doesn't match and the check below refuses
    // it. The domain is sent for the standard kind alone.
    const { signature } = await ask((sdk) => sdk.solSignOffchainMessage, {
      messageHex,
      messageVersion: 0,
      messageFormat: OffchainMessage.guessMessageFormat(message),
      ...(kind === 'standardOffchain' && { applicationDomainHex: bytesToHex(domain) }),
    })
    return base58.encode(readDeviceSignature({ signature, bytes, signerAddress }))
  }
}
