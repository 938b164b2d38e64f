/*
 * Lists Conflux accounts of a hardware device and has it sign transactions and messages. The
 * device gets the parts to show and sign, while the digest is worked out here as well. Each answer
 * is checked against that digest and the account's address before it is returned.
 */
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { readEncodedTx } from '../transactions/encodedTx'
import { writeTx } from '../core/writeTx'
import { hashReadMessage, readMessage } from '../messages/readMessage'
import { buildDeviceTransaction } from './buildDeviceTransaction'
import { readDeviceMessageSignature, readDeviceSignature } from './readDeviceSignature'

const { stripHexPrefix } = hexHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'cfx'

  /** Without their keys, accounts have the one address that the device told. */
  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({
      params,
      // The address that the device tells is validated by the vault, and the form for display is
      // kept if there is one. It goes under the network's id, and `address` and `publicKey` stay
      // empty.
      readAccount: async ({ address }) => {
        const { displayAddress } = await this.vault.validateAddress(address)
        return { address: '', publicKey: '', addresses: { [this.networkId]: displayAddress || address } }
      },
    })
  }

  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const chainId = await this.getNetworkChainId()
    // Comes before the device is asked, so a transaction for the wrong network fails without a
    // question to the user.
    const { digest, attach } = writeTx({ encodedTx, chainId })
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    const transaction = buildDeviceTransaction({ encodedTx, chainId })
    const answer = await ask((sdk) => sdk.confluxSignTransaction, { transaction })
    // The signature must fit the digest made here. If the device signed anything other than these
    // fields, another key would be recovered and nothing would be attached.
    return attach(readDeviceSignature({ ...answer, digest, chainId, signerAddress: account.address }))
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const [{ ask, account }, chainId] = await Promise.all([
      this.getDeviceSigner(deviceParams),
      this.getNetworkChainId(),
    ])
    // A device signs one message per question, so a request with several messages has several
    // answers, each checked on its own.
    return this.signInTurn(messages, async (unsignedMsg) => {
      const message = readMessage(unsignedMsg)
      // A text goes to the device as hex with its "0x". Typed data goes as its two hashes, both
      // without the prefix.
      const { signature } = await ('text' in message
        ? ask((sdk) => sdk.confluxSignMessage, { messageHex: message.text })
        : ask((sdk) => sdk.confluxSignMessageCIP23, {
            domainHash: stripHexPrefix(message.domainHash),
            messageHash: stripHexPrefix(message.messageHash),
          }))
      // Hashed from the same parsed message that the device got, so that both sides speak of the
      // same bytes.
      const digest = hashReadMessage(message)
      return readDeviceMessageSignature({ signature, digest, chainId, signerAddress: account.address })
    })
  }
}
