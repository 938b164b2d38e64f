/*
 * Lists accounts and signs transactions with a hardware device. For signing, the network's
 * metadata is added first, the payload is built from it and sent to the device, and the answer is
 * checked here before it is attached. Both tasks tell the device the same address prefix and
 * network name, which getDevicePlace puts together.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { addToPaths } from '../../base/hardware/addToPaths'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignTransactionParams } from '../../base/types'
import { readAddress } from '../addresses/dotAddress'
import { attachSignature } from '../core/attachSignature'
import { writePayload } from '../core/extrinsic'
import { readRuntime } from '../runtime/readRuntime'
import { addMetadata } from './addMetadata'
import { getDeviceNetwork } from './getDeviceNetwork'

const { bytesToHex, hexToBytes } = bytesHelpers

/**
 * An unreadable address gives an empty key instead of an error.
 */
const readPublicKey = (address: string) => readAddress(address)?.publicKey ?? ''

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'dot'

  protected override async getDeviceOptions() {
    // The same two values as elsewhere, but here the network goes by the name chainName.
    const { prefix, network: chainName } = await this.getDevicePlace()
    return { prefix, chainName }
  }

  override async prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    const place = await this.getDevicePlace()
    return this.basePrepareAccountsByAddress({
      params,
      getAddresses: (sdk) => addToPaths(sdk.polkadotGetAddress, place),
      readAccount: ({ address }) => ({ address, publicKey: readPublicKey(address) }),
    })
  }

  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    // Neither needs the other's result, so both are fetched at once. The metadata has to be there
    // before the payload can be written.
    const [{ encodedTx: tx }, place] = await Promise.all([
      addMetadata(this, { unsignedTx }),
      this.getDevicePlace(),
    ])
    // The device gets the whole payload, while the hash is kept for the check below. The two
    // differ only above 256 bytes, where the signature is for the hash.
    const { rawTx, hash } = writePayload({ runtime: readRuntime(tx.metadataRpc), tx })
    const answer = await ask((sdk) => sdk.polkadotSignTransaction, {
      ...place,
      rawTx: bytesToHex(rawTx),
    })
    // Some put the scheme's number in front.
    const signature = hexToBytes(answer.signature).slice(-64)
    // The sender must be the account that was asked for, and the signature must fit both its key
    // and this payload. A device with another phrase, for example, fails here, and no signed
    // transaction is returned.
    if (
      tx.address === account.address &&
      ed25519.verify(signature, hash, hexToBytes(readPublicKey(tx.address)))
    ) {
      return attachSignature({ tx, signature })
    }
    throw new SignedOtherwiseError(`The signature isn’t that of ${account.address}`)
  }

  private async getDevicePlace(): Promise<{ prefix: string; network: string }> {
    const [{ addressPrefix: prefix }, chainId] = await Promise.all([
      this.getNetworkInfo(),
      this.getNetworkChainId(),
    ])
    return { prefix, network: getDeviceNetwork(chainId) }
  }
}
