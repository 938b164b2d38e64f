/*
 * Lists a device's Kaspa addresses and has it sign payments. Both requests carry the options of
 * getDeviceOptions, so the key that signs is the one whose address was listed. For a payment,
 * signTransaction gives signEncodedTx a callback, which builds the device's request from a
 * transaction and checks what comes back against the account's own address before it goes into a
 * raw transaction.
 */
import { schnorr } from '@noble/curves/secp256k1.js'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { addToPaths } from '../../base/hardware/addToPaths'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignTransactionParams } from '../../base/types'
import { signEncodedTx } from '../core/signEncodedTx'
import { readEncodedTx } from '../transactions/encodedTx'
import { hashForSigning, SIGHASH_ALL } from '../transactions/hashes'
import { toOutput } from '../transactions/kaspaTx'
import type { KaspaOutput, KaspaTx } from '../transactions/kaspaTx'

const { hexToBytes } = bytesHelpers
const { KASPA_ORG } = EAddressEncodings
const keyKind = { prefix: 'kaspa', scheme: 'schnorr' }

const describeOutput = ({ script, amount }: KaspaOutput) => ({ script, satoshis: amount.toString() })

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'kaspa'

  protected override async getDeviceOptions({ addressEncoding }: { addressEncoding?: EAddressEncodings }) {
    // Both kinds of accounts can share a path, so this flag is what tells the device which key is
    // meant. Without an encoding the key is tweaked, with KASPA_ORG it is used as it is.
    return { ...keyKind, useTweak: addressEncoding !== KASPA_ORG }
  }

  override async prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    const options = await this.getDeviceOptions(params.deriveInfo)
    return this.basePrepareAccountsByAddress({
      params,
      getAddresses: (sdk) => addToPaths(sdk.kaspaGetAddress, options),
    })
  }

  /** For a token, the device is asked twice: once for each half of the payment. */
  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const [{ ask }, { path, address }, addressEncoding] = await Promise.all([
      this.getDevice(deviceParams),
      this.vault.getAccount(),
      this.vault.getAddressEncoding(),
    ])
    const keyOptions = await this.getDeviceOptions({ addressEncoding })
    // The script is a push of 32 bytes, the key and a check of its signature, so two hex digits
    // off each end leave the 64 of the x-only key. As it is read from the address, it is already
    // tweaked where the account's key is. The amount plays no part here.
    const publicKey = hexToBytes(toOutput({ address, amount: 0n }).script.slice(2, -2))
    // The zeros and the signature type must stay those that hashForSigning writes. If one
    // differed, the device would sign another digest and its signature would be refused below.
    const sign = async (tx: KaspaTx) => {
      const answers = await ask((sdk) => sdk.kaspaSignTransaction, {
        ...keyOptions,
        version: 0,
        sigHashType: SIGHASH_ALL,
        lockTime: 0,
        inputs: tx.inputs.map(({ txid, vout, ...output }) => ({
          path,
          prevTxId: txid,
          outputIndex: vout,
          sequenceNumber: 0,
          output: describeOutput(output),
        })),
        outputs: tx.outputs.map(describeOutput),
      })
      // The digests are made here from the transaction itself, one for each input in order, so a
      // device that signed anything else is refused. Answers are matched by their index, not by
      // their place in the list, and an input without an answer fails like one with a wrong
      // signature.
      return hashForSigning(tx).map((digest, at) => {
        const signature = answers.find(({ index }) => index === at)?.signature ?? ''
        if (signature && schnorr.verify(hexToBytes(signature), digest, publicKey)) return signature
        throw new SignedOtherwiseError(`The signature isn’t that of ${address}`)
      })
    }
    return signEncodedTx({ encodedTx: readEncodedTx(encodedTx), sign })
  }
}
