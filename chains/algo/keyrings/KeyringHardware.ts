/*
 * Signs Algorand transactions on a hardware wallet and prepares the accounts that a device offers.
 * A transaction goes to the device as the hex of its unsigned encoding, and signTxs gets the
 * signature only after it has been checked here.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { decodeAddress, encodeUnsignedTransaction } from 'algosdk'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignTransactionParams } from '../../base/types'
import { signTxs } from '../core/signTxs'

const { bytesToHex, hexToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'algo'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({
      params,
      getAddresses: (sdk) => sdk.algoGetAddress,
      // An address is the public key and a checksum, so the key is read from it and the device
      // needn't be asked again.
      readAccount: ({ address }) => ({ address, publicKey: bytesToHex(decodeAddress(address).publicKey) }),
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    return signTxs({
      encodedTx,
      signerAddress: account.address,
      sign: async (tx) => {
        const rawTx = bytesToHex(encodeUnsignedTransaction(tx))
        const answer = await ask((sdk) => sdk.algoSignTransaction, { rawTx })
        const signature = hexToBytes(answer.signature)
        // A device that holds another phrase signs just as readily, with another key. The check
        // takes bytesToSign, which puts "TX" before the encoding: a signature doesn't verify
        // against rawTx alone.
        if (ed25519.verify(signature, tx.bytesToSign(), tx.sender.publicKey)) return signature
        throw new SignedOtherwiseError(`The signature isn’t that of ${account.address}`)
      },
    })
  }
}
