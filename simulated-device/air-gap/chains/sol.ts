/*
 * Answers for Solana on the simulated signer: the address is the public key in Base58, and a
 * request becomes a question for the owner plus an ed25519 signature that isn't made until sign is
 * called.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { EAirGapDataTypeSol } from '@shared/airGap/EAirGapDataTypeSol'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { showMessage } from '../../chains/showMessage'
import { checkIsNoTransaction, describeTransaction } from '../../chains/solana/describeTransaction'
import type { SignerChain } from '../SignerChain'

export const sol: SignerChain = {
  firstKeys: [{ path: "m/44'/501'/0'/0'" }],
  getAddress: ({ key }) => base58.encode(key.publicKey),
  read: ({ signData, dataType, key }) => {
    const bytes = bytesHelpers.hexToBytes(signData)
    const isPayment = dataType === EAirGapDataTypeSol.Transaction
    // Solana signs a text's raw bytes just as it signs a payment's, so the label alone can't be
    // relied on to tell them apart.
    if (!isPayment) checkIsNoTransaction(bytes)
    return {
      question: isPayment ? describeTransaction(bytes) : showMessage('Solana', signData),
      sign: () => bytesHelpers.bytesToHex(ed25519.sign(bytes, key.privateKey)),
    }
  },
}
