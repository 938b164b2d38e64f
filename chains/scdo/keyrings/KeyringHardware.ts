/*
 * Gets addresses and signatures for SCDO from a hardware wallet. Signing first makes sure that the
 * transaction belongs to the account on the device, then packs the device's answer into the form
 * that the vault's sendToNode unpacks.
 */
import { base64 } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { readEncodedTx } from '../transactions/encodedTx'

const { hexToBytes, textToHex, utf8ToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'scdo'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    // The SDK's method is handed over uncalled; the base class does the asking.
    return this.basePrepareAccountsByAddress({ params, getAddresses: (sdk) => sdk.scdoGetAddress })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const transaction = readEncodedTx(encodedTx)
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    // This comes before the device is asked, so nobody has to confirm a transaction that another
    // account would have to sign. The comparison is exact, letter case included.
    if (transaction.From !== account.address) {
      throw new KelvraLocalError(`The transaction is from ${transaction.From}, not from ${account.address}`)
    }
    const { hash, signature } = await ask((sdk) => sdk.scdoSignTransaction, { transaction })
    // The device gives the signature as hex, while the signed transaction carries its bytes as
    // base64 under Sig.
    const signed = {
      Hash: hash,
      Data: transaction,
      Signature: { Sig: base64.encode(hexToBytes(signature)) },
    }
    return { txid: hash, rawTx: base64.encode(utf8ToBytes(JSON.stringify(signed))), encodedTx }
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { ask } = await this.getDeviceSigner(deviceParams)
    return this.signInTurn(messages, async ({ message }) => {
      // The device takes the message as hex of its text, not as the text itself.
      const messageHex = textToHex(message)
      const { signature = '' } = await ask((sdk) => sdk.scdoSignMessage, { messageHex })
      return signature
    })
  }
}
