/*
 * Prepares accounts from a device's public keys and has the device sign payments. Signing rebuilds
 * the transaction from its encoded form, sends the device the bytes to sign, and checks what comes
 * back against the account's public key before the final bytes are put together.
 */
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { addToPaths } from '../../base/hardware/addToPaths'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignTransactionParams } from '../../base/types'
import { PREFIX as prefix, writeKeyAddress } from '../addresses/nexaAddress'
import { verify } from '../core/schnorr'
import { readEncodedTx } from '../transactions/encodedTx'
import { finishTx, hashForSigning, toTransaction, writeForSigning } from '../transactions/nexaTx'

const { bytesToHex, hexToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'nexa'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByPublicKey({
      params,
      writeAddress: writeKeyAddress,
      isUtxo: true,
      getPublicKeys: (sdk) => addToPaths(sdk.nexaGetAddress, { prefix, scheme: 'schnorr' }),
    })
  }

  /** One signature would do for all coins, but the device gives one for each. */
  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const [{ ask }, { path, address, pub = '' }] = await Promise.all([
      this.getDevice(deviceParams),
      this.vault.getAccount(),
    ])
    const tx = toTransaction({ encodedTx, changeAddress: address })
    // The device gets the bytes themselves, while digest below is their double SHA-256, so both
    // must come from the same tx.
    const message = bytesToHex(writeForSigning(tx))
    const answers = await ask((sdk) => sdk.nexaSignTransaction, {
      inputs: tx.inputs.map(() => ({ path, message, prefix })),
    })
    const digest = hashForSigning(tx)
    const publicKey = hexToBytes(pub)
    const signatures = tx.inputs.map((_, at) => {
      // Answers are matched by index, so their order doesn't matter.
      const signature = hexToBytes(answers.find(({ index }) => index === at)?.signature ?? '')
      // A device with another phrase has another key at the same path. Without this check, its
      // signature would go into a transaction that spends this account's coins.
      if (verify({ digest, signature, publicKey })) return signature
      throw new SignedOtherwiseError(`The signature isn’t that of ${address}`)
    })
    return { ...finishTx({ tx, publicKey, signatures }), encodedTx }
  }
}
