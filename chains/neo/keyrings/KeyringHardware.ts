/*
 * Gets addresses and signatures of NEO accounts from a hardware device. Transactions and messages
 * share getSigner, which ties the account's address to a function that sends bytes to the device.
 * What is signed is bound to a network number, so each caller passes it along with the bytes.
 */
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { signTx, verifySignature } from '../transactions/signTx'
import { writeMessage } from '../transactions/writeMessage'

const { bytesToHex } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'neo'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({ params, getAddresses: (sdk) => sdk.neoGetAddress })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const magic = Number(await this.getNetworkChainId())
    const { address, sign } = await this.getSigner(deviceParams)
    // signTx decides which bytes are signed and calls back for the signature. Both get the same
    // magic, or the signature would be for another network than the transaction.
    return signTx({ encodedTx, address, magic, sign: (bytes) => sign({ bytes, magic }) })
  }

  /** Gives the signature with its key, and what was put before the message, as JSON. */
  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    // Fetched once and used for all messages, which are then signed in turn.
    const signer = await this.getSigner(deviceParams)
    return this.signInTurn(messages, (unsignedMsg) => this.signOne({ ...signer, unsignedMsg }))
  }

  private async signOne({
    unsignedMsg: { type, message, payload },
    address,
    sign,
  }: Awaited<ReturnType<KeyringHardware['getSigner']>> & { unsignedMsg: UnsignedMessage }): Promise<string> {
    // Refused before the device is asked, so nobody confirms something that can't be used.
    if (type !== EMessageTypesCommon.SIMPLE_SIGN) throw new NotImplemented()
    const hasSalt = isPlainObject(payload) && payload.hasSalt === true
    // 16 random bytes make 32 hex digits, put directly before the message. Without a request for
    // it the salt is empty and the message is signed as given.
    const salt = hasSalt ? bytesToHex(crypto.getRandomValues(new Uint8Array(16))) : ''
    const bytes = writeMessage(`${salt}${message}`)
    // No network has this number: the signature is good for no transaction.
    const magic = 0
    const { signature, publicKey } = await sign({ bytes, magic })
    // Checks the device's answer against the account before it is given out. No result is used
    // here, so only a throw can hold a signature back.
    verifySignature({ bytes, magic, address, signature, publicKey })
    return JSON.stringify({ signature, publicKey, salt })
  }

  private async getSigner(deviceParams: DeviceParams | undefined) {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    // The device takes the bytes as hex and the network number under the name magicNumber.
    const sign = ({ bytes, magic: magicNumber }: { bytes: Uint8Array; magic: number }) =>
      ask((sdk) => sdk.neoSignTransaction, { rawTx: bytesToHex(bytes), magicNumber })
    return { address: account.address, sign }
  }
}
