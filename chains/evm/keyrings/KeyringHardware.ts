/*
 * Prepares EVM accounts and signs through the SDK of a hardware device. Both signing methods first
 * gather the path, address, chain id and SDK instance in one private helper, then hand them to a
 * function that deals with a single transaction or message. Preparing accounts asks the device for
 * addresses and keeps no public key.
 */
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import { addToPaths } from '../../base/hardware/addToPaths'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { readEncodedTx } from '../transactions/readEncodedTx'
import { hardwareEvmSignMessage } from './hardwareEvmSignMessage'
import { hardwareEvmSignTransaction } from './hardwareEvmSignTransaction'

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'evm'

  override async prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    const chainId = Number(await this.getNetworkChainId())
    return this.basePrepareAccountsByAddress({
      params,
      getAddresses: (sdk) => addToPaths(sdk.evmGetAddress, { chainId }),
      // Lower case gives an address one spelling, whatever checksum casing the device answers
      // with.
      readAccount: ({ address }) => ({ address: address.toLowerCase(), publicKey: '' }),
    })
  }

  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const signer = await this.getSigner(deviceParams)
    // `signerAddress` comes after the spread, so the transaction's own sender, where it has one,
    // replaces the address of the account.
    return hardwareEvmSignTransaction({
      ...signer,
      signerAddress: encodedTx.from ?? signer.signerAddress,
      encodedTx,
    })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const signer = await this.getSigner(deviceParams)
    // The number replaces the chain id from the helper, because it comes after the spread below.
    const chainId = Number(signer.chainId)
    return this.signInTurn(messages, (unsignedMsg) =>
      hardwareEvmSignMessage({ ...signer, chainId, unsignedMsg }),
    )
  }

  private async getSigner(device: DeviceParams | undefined) {
    // Checked first, so a missing device fails before the account or the SDK is asked for.
    const deviceParams = checkIsDefined(device, 'The device is missing')
    const [{ path, address: signerAddress }, chainId, sdk] = await Promise.all([
      this.vault.getAccount(),
      this.getNetworkChainId(),
      this.getHardwareSDKInstance(deviceParams.dbDevice),
    ])
    return { path, signerAddress, chainId, sdk, deviceParams }
  }
}
