/*
 * Gets NEAR accounts and signatures from a hardware device. Accounts are made from the address
 * that the device gives, which is at the same time the public key in hex. For a signature, signTx
 * compares the signer first, then has the device asked, and verifies what comes back, so a device
 * with another phrase can't give a transaction that passes.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { isPublicKey } from '../../base/hardware/isPublicKey'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignTransactionParams } from '../../base/types'
import { signTx } from '../core/signTx'

const { bytesToHex, hexToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'near'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({
      params,
      getAddresses: (sdk) => sdk.nearGetAddress,
      // They are the same here. Names are addresses, too, and may be anybody's.
      readAccount: ({ address }) => ({ address: isPublicKey(address) ? address : '', publicKey: address }),
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    return signTx({
      encodedTx,
      address: account.address,
      // The device gets the whole transaction in hex, not the hash. Its signature comes back in
      // hex, and signTx needs it as 64 bytes.
      sign: async ({ bytes }) => {
        const { signature } = await ask((sdk) => sdk.nearSignTransaction, { rawTx: bytesToHex(bytes) })
        return hexToBytes(signature)
      },
    })
  }
}
