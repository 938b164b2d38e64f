/*
 * Lists accounts and signs through a hardware device. Requests reach the device by way of
 * `pickCalls`, while addresses for new accounts, the check of the sender and the final form of a
 * signature come from the same functions that software keys use. For signing, the device gives a
 * bare signature in hex; `writeSignature` verifies it against the account's public key and joins
 * the two.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  HardwareSdk,
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { signTx } from '../core/signTx'
import { writeAddress } from '../core/writeAddress'
import { readMessage, writeMessage } from '../core/writeMessage'
import { writeSignature } from '../core/writeSignature'
import { suiDialect } from '../SuiDialect'
import type { SuiDialect } from '../SuiDialect'

const { bytesToHex, hexToBytes } = bytesHelpers

/** The device's calls for one chain of the family. */
type DeviceCalls = {
  getAddress: HardwareSdk['suiGetAddress']
  getPublicKey: HardwareSdk['suiGetPublicKey']
  signTransaction: HardwareSdk['suiSignTransaction']
  signMessage: HardwareSdk['suiSignMessage']
}

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork: string = 'sui'
  protected readonly dialect: SuiDialect = suiDialect

  /**
   * Together with `dialect`, this is what a subclass would replace for another chain of the
   * family; the methods below reach the SDK's calls through it.
   */
  protected pickCalls(sdk: HardwareSdk): DeviceCalls {
    return {
      getAddress: sdk.suiGetAddress,
      getPublicKey: sdk.suiGetPublicKey,
      signTransaction: sdk.suiSignTransaction,
      signMessage: sdk.suiSignMessage,
    }
  }

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByPublicKey({
      params,
      getPublicKeys: (sdk) => this.pickCalls(sdk).getPublicKey,
      // The address is computed here from the device's public key, by the same rule as for
      // software accounts.
      writeAddress: (publicKey) => writeAddress(publicKey, this.dialect),
    })
  }

  override batchGetAddresses(
    params: PrepareHardwareAccountsParams,
  ): Promise<{ path: string; address: string }[]> {
    return this.baseBatchGetAddresses({
      params,
      // Here the device itself gives the address, so it can show it for comparison.
      getAddresses: (sdk) => this.pickCalls(sdk).getAddress,
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { dialect } = this
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    return signTx({
      encodedTx,
      dialect,
      address: account.address,
      publicKey: account.pub,
      // The device gets the whole message, intent included, rather than the hash, so it has to
      // hash for itself. `signTx` then verifies the answer with `account.pub`: a device with
      // another seed phrase is refused there.
      sign: async ({ message }) => {
        const rawTx = bytesToHex(message)
        const answer = await ask((sdk) => this.pickCalls(sdk).signTransaction, { rawTx })
        return hexToBytes(answer.signature)
      },
    })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    return this.signInTurn(messages, async (unsignedMsg) => {
      const bytes = writeMessage(unsignedMsg)
      const sign = async () => {
        // The device gets the bare message, without the length that `bytes` has. The signature is
        // verified over intent, length and message, so it passes only if the device adds the first
        // two in just the same way.
        const messageHex = bytesToHex(readMessage(unsignedMsg))
        const answer = await ask((sdk) => this.pickCalls(sdk).signMessage, { messageHex })
        return hexToBytes(answer.signature)
      }
      const publicKey = hexToBytes(account.pub)
      return writeSignature({ intent: 'PersonalMessage', bytes, publicKey, sign })
    })
  }
}
