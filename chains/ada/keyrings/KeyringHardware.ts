/*
 * Gets accounts and signatures from a hardware device, and checks the signatures against what the
 * wallet knows. Preparing accounts takes one xpub per account from the device and derives the
 * addresses here. Signing sends the device a description of the transaction, then compares the
 * hash it returns with that of the local body, and each needed signature with a key derived from
 * the stored xpub. Messages go through a similar check in checkDeviceMessage.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import {
  buildPathFromTemplate,
  buildUtxoAddressRelPath,
  removePathLastSegment,
} from '@shared/accounts/derivationPaths'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  HwAllNetworkAddressRequest,
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { createKeyReader, describeAccount, readXpub } from '../core/describeAccount'
import { findSigners } from '../core/findSigners'
import { readMessage } from '../messages/signAdaMessage'
import { readEncodedTx } from '../transactions/encodedTx'
import { hashBody, writeSignedTx } from '../transactions/writeTx'
import { buildDeviceTransaction } from './buildDeviceTransaction'
import { checkDeviceMessage } from './checkDeviceMessage'
import { cardanoConstants } from './deviceConstants'

const { bytesToHex, hexToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'ada'

  override async buildHwAllNetworkPrepareAccountsParams(account: {
    template: string
    index: number
  }): Promise<HwAllNetworkAddressRequest> {
    // The device is asked for the account's key, not an address's, so the last two segments go:
    // m/1852'/1815'/7'/0/0 would become m/1852'/1815'/7'.
    const path = removePathLastSegment({ path: buildPathFromTemplate(account), removeCount: 2 })
    return { network: this.hwSdkNetwork, path, showOnKelvra: false }
  }

  /** All addresses of an account follow from its public key. */
  override async prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    const { deviceCommonParams } = params.deviceParams
    return this.basePrepareHdUtxoAccounts(params, {
      buildAddressesInfo: async ({ usedIndexes }) => {
        const keys = await this.baseGetDeviceAccountPublicKeys({
          params,
          usedIndexes,
          sdkGetPublicKeysFn: (request) =>
            this.getDeviceAccounts({
              params,
              usedIndexes,
              request,
              // An entry without an xpub fails here, before readXpub would try to parse it.
              readAccount: ({ path, payload: { xpub } }) => ({
                path,
                xpub: checkIsDefined(xpub, 'The device gave no public key'),
              }),
              ask: async ({ connectId, deviceId, template, showOnDevice }) => {
                const sdk = await this.getHardwareSDKInstance({ connectId })
                // Promise.all keeps the order of usedIndexes, so a question's position in the
                // bundle below is also that of its index.
                const questions = await Promise.all(
                  usedIndexes.map((index) =>
                    this.buildHwAllNetworkPrepareAccountsParams({ template, index }),
                  ),
                )
                // One call carries the questions for all the indexes, and showOnDevice decides for
                // each position whether the device displays it.
                const answer = await sdk.cardanoGetPublicKey(connectId, deviceId, {
                  ...deviceCommonParams,
                  bundle: questions.map(({ path }, position) => ({
                    path,
                    derivationType: cardanoConstants.derivationType,
                    showOnKelvra: showOnDevice(position),
                  })),
                })
                // A failure is passed on as the device gave it; only a success is reshaped into
                // pairs of path and xpub.
                if (!answer.success) return answer
                const payload = answer.payload.map(({ serializedPath: path, xpub }) => ({ path, xpub }))
                return { success: true, payload }
              },
            }),
        })
        // Addresses are computed from the xpub without asking the device again. The path is the
        // one that came with the key.
        return keys.map(({ path, xpub, __hwExtraInfo__ }) => ({
          ...describeAccount(readXpub(xpub)),
          path,
          __hwExtraInfo__,
        }))
      },
    })
  }

  override batchGetAddresses(
    params: PrepareHardwareAccountsParams,
  ): Promise<{ path: string; address: string }[]> {
    return this.baseBatchGetAddresses({ params, getAddresses: (sdk) => sdk.cardanoGetAddress })
  }

  /** Takes signatures only for the very transaction that was shown, and from the keys that have to sign. */
  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const [{ ask }, account] = await Promise.all([this.getDevice(deviceParams), this.vault.getAccount()])
    // Throws NotImplemented for a transaction that can't be described to a device, so it has to
    // come before ask.
    const transaction = buildDeviceTransaction(encodedTx)
    const { hash, witnesses } = await ask((sdk) => sdk.cardanoSignTransaction, transaction)
    const bytes = hashBody(encodedTx.tx)
    // The device builds its own body from the description. If that differed by one byte, its
    // signatures would fit that body and not the one written into rawTx.
    if (hash !== bytesToHex(bytes)) {
      throw new SignedOtherwiseError('The device signed another payment than asked for')
    }
    const readKey = createKeyReader(readXpub(checkIsDefined(account.xpub)))
    // The needed keys are worked out here, not taken from the answer. Witnesses are matched by
    // public key, so their order doesn't matter and extra ones are left out.
    const signed = findSigners({ encodedTx, accountPath: account.path, readKey }).map((relPath) => {
      const publicKey = readKey(relPath)
      const witness = witnesses.find(({ pubKey }) => pubKey === bytesToHex(publicKey))
      const signature = hexToBytes(witness?.signature ?? '')
      // A missing witness is caught by the first test, so verify runs only on a signature that the
      // device gave.
      if (!witness || !ed25519.verify(signature, bytes, publicKey)) {
        throw new SignedOtherwiseError(`The signature isn’t that of ${account.address}`)
      }
      return { publicKey, signature }
    })
    // The device's hash equals the local body hash by now, so it serves as the id.
    return { txid: hash, rawTx: writeSignedTx({ tx: encodedTx.tx, witnesses: signed }), encodedTx }
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    const { derivationType, networkId, addressType } = cardanoConstants
    return this.signInTurn(messages, async (unsignedMsg) => {
      // The path is the one that software accounts sign messages with, and readMessage gives the
      // same bytes that checkDeviceMessage compares with afterwards.
      const { signature, key } = await ask((sdk) => sdk.cardanoSignMessage, {
        path: `${account.path}/${buildUtxoAddressRelPath()}`,
        message: bytesToHex(readMessage(unsignedMsg)),
        derivationType,
        networkId,
        addressType,
      })
      // Throws on a mismatch, so an answer for another message, address or key is never returned.
      checkDeviceMessage({ signature, key, unsignedMsg, account })
      return JSON.stringify({ signature, key })
    })
  }
}
