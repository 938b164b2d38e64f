/*
 * Lists accounts and signs with a hardware device. Signing sends the device the serialized
 * transaction and its witnesses, checks the answer against the account's own key hash, and only
 * then builds the signed transaction.
 */
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { addToPaths } from '../../base/hardware/addToPaths'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignTransactionParams } from '../../base/types'
import { readAddress, toAccountAddress } from '../addresses/ckbAddress'
import { attachSignature, checkIsSignedBy, getSignedWitnesses, hashForSigning } from '../core/signTx'
import { readEncodedTx } from '../transactions/encodedTx'
import { writeRawTx } from '../transactions/writeTx'

const { bytesToHex, hexToBytes } = bytesHelpers
const chain = { network: 'ckb' }

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'ckb'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({
      params,
      getAddresses: (sdk) => addToPaths(sdk.nervosGetAddress, chain),
      // Devices may write the same lock in a newer, longer form, so the address is brought to the
      // form that accounts are kept in.
      readAccount: ({ address }) => ({ address: toAccountAddress(address), publicKey: '' }),
    })
  }

  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const { tx } = encodedTx
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    // Together these are the bytes that hashForSigning covers, so the device and the check below
    // come to the same digest. Both go as hex without "0x".
    const { signature: answer } = await ask((sdk) => sdk.nervosSignTransaction, {
      ...chain,
      rawTx: bytesToHex(writeRawTx(tx)),
      witnessHex: bytesToHex(getSignedWitnesses(tx)),
    })
    const signature = hexToBytes(answer)
    const owner = readAddress(account.address)
    const keyHash = 'lock' in owner ? owner.lock.args : ''
    // A device set up with another phrase signs just as readily, but with another key. This has to
    // come before attachSignature, which checks nothing.
    if (!checkIsSignedBy({ digest: hashForSigning(tx), signature, keyHash })) {
      throw new SignedOtherwiseError(`The signature isn’t that of ${account.address}`)
    }
    return attachSignature({ encodedTx, signature })
  }
}
