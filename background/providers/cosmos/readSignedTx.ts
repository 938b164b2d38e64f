import { AuthInfo, TxRaw } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import type { CosmosSignature } from '@bridge/cosmosMessages'
import type { CosmosCoin } from '@chains/cosmos/transactions/CosmosEncodedTx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { bytesToHex, bytesToText, hexToBytes, toBuffer } = bytesHelpers

type SignedTx = {
  /** Both are the very bytes that were signed: written anew, they could differ. */
  bodyBytes: string
  authInfoBytes: string
  fee?: { amount: CosmosCoin[]; gas: string }
  signature: CosmosSignature
}

/** What a site gets of a transaction or a text that was signed for it. */
export function readSignedTx({
  rawTx,
  publicKey,
}: {
  /** Base64. */
  rawTx: string
  /** Whose signature it is. */
  publicKey: string
}): SignedTx {
  const { bodyBytes, authInfoBytes, signatures } = TxRaw.decode(toBuffer(rawTx, 'base64'))
  const { fee } = AuthInfo.decode(authInfoBytes)
  return {
    bodyBytes: bytesToHex(bodyBytes),
    authInfoBytes: bytesToHex(authInfoBytes),
    fee: fee && { amount: fee.amount, gas: fee.gasLimit.toString() },
    signature: {
      signature: bytesToText(signatures[0], 'base64'),
      pub_key: {
        type: 'tendermint/PubKeySecp256k1',
        value: bytesToText(hexToBytes(publicKey), 'base64'),
      },
    },
  }
}
