/*
 * Prepares accounts and signs through a hardware device. The network's prefix turns the device's
 * public keys into addresses, and transactions and messages alike become a TransactionWrapper
 * before the private signing step. There the device serves as the callback of signTx, so its
 * signature passes the same check as one made in software.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { writeCosmosAddress } from '../addresses/cosmosAddress'
import { signTx } from '../core/signTx'
import { buildDataToSign } from '../messages/buildDataToSign'
import { readTxOfNetwork } from '../transactions/readTxOfNetwork'
import type { TransactionWrapper } from '../transactions/TransactionWrapper'

const { bytesToHex, hexToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'cosmos'

  /** By their keys, which serve all networks. */
  override async prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    const { addressPrefix: prefix } = await this.getNetworkInfo()
    return this.basePrepareAccountsByPublicKey({
      params,
      getPublicKeys: (sdk) => sdk.cosmosGetPublicKey,
      // The address is written on this side from the key, so the device need not know the prefix
      // here.
      writeAddress: (publicKey) => writeCosmosAddress({ publicKey, prefix }),
    })
  }

  override async batchGetAddresses(
    params: PrepareHardwareAccountsParams,
  ): Promise<{ path: string; address: string }[]> {
    // The prefix goes into each item of the bundle, because here the device writes the address
    // itself and must show it as this network does.
    const { addressPrefix: hrp } = await this.getNetworkInfo()
    return this.baseBatchGetAddresses({
      params,
      getAddresses:
        (sdk) =>
        (connectId, deviceId, { bundle, ...common }) =>
          sdk.cosmosGetAddress(connectId, deviceId, {
            ...common,
            bundle: bundle.map((item) => ({ ...item, hrp })),
          }),
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    // The chain id is checked before the device is asked, so a transaction of another network is
    // never put to the user there.
    const txWrapper = readTxOfNetwork({ encodedTx, chainId: await this.getNetworkChainId() })
    return { ...(await this.sign({ txWrapper, deviceParams })), encodedTx }
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    // Read once for the whole batch: each message must name this address as its signer, or
    // buildDataToSign throws before that message reaches the device.
    const signerAddress = await this.vault.getAccountAddress()
    return this.signInTurn(messages, async (unsignedMsg) => {
      const txWrapper = buildDataToSign({ unsignedMsg, signerAddress })
      return (await this.sign({ txWrapper, deviceParams })).rawTx
    })
  }

  private async sign({
    txWrapper,
    deviceParams,
  }: {
    txWrapper: TransactionWrapper
    deviceParams?: DeviceParams
  }) {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    // The key is the account's stored one, not one the device has just given. A device that holds
    // another phrase therefore signs without complaint, but signTx then refuses the result.
    return signTx({
      txWrapper,
      publicKey: account.pub,
      sign: async (bytes) => {
        // The device gets the full bytes to sign as hex, not their hash, and its signature comes
        // back as hex.
        const { signature } = await ask((sdk) => sdk.cosmosSignTransaction, { rawTx: bytesToHex(bytes) })
        return hexToBytes(signature)
      },
    })
  }
}
