import { bech32 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { convertDeviceResponse } from '../../base/hardware/convertDeviceResponse'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  HardwareSdkResponse,
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
} from '../../base/types'
import { writePublicKeyText } from '../core/keyTexts'
import { answerRequest } from '../requests/answerRequest'
import type { NostrSigner } from '../requests/answerRequest'

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'nostr'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByPublicKey({
      params,
      getPublicKeys: (sdk) => sdk.nostrGetPublicKey,
      writeAddress: writePublicKeyText,
    })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { sdk, device, common, account } = await this.getDeviceSigner(deviceParams)
    const ask = <Answer>(call: () => Promise<HardwareSdkResponse<Answer>>) => convertDeviceResponse(call)
    const signer: NostrSigner = {
      signEvent: async (event) => {
        const answer = await ask(() => sdk.nostrSignEvent(...device, { ...common, event }))
        return isPlainObject(answer.event) ? String(answer.event.sig) : ''
      },
      signHash: async (hash) =>
        (await ask(() => sdk.nostrSignSchnorr(...device, { ...common, hash }))).signature,
      encrypt: async (message) =>
        (await ask(() => sdk.nostrEncryptMessage(...device, { ...common, ...message }))).encryptedMessage,
      decrypt: async (message) =>
        (await ask(() => sdk.nostrDecryptMessage(...device, { ...common, ...message }))).decryptedMessage,
    }
    const publicKey = bytesHelpers.bytesToHex(bech32.decodeToBytes(account.address).bytes)
    return this.signInTurn(messages, (request) => answerRequest({ request, publicKey, signer }))
  }
}
