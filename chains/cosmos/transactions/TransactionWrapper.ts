import { AuthInfo, TxBody } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hex, message, repeated } from '@shared/protobuf/protobuf'
import type { CosmosDirectSignDocHex, CosmosEncodedTx, CosmosSignDoc, CosmosTxMsgs } from './CosmosEncodedTx'

const { hexToBytes } = bytesHelpers

/** A transaction in either of the two ways in which it can be signed. Changes give a new one. */
export class TransactionWrapper {
  readonly signDoc: CosmosSignDoc
  readonly msg: CosmosTxMsgs | undefined

  constructor(signDoc: CosmosSignDoc, msg?: CosmosTxMsgs) {
    this.signDoc = signDoc
    this.msg = msg
  }

  toObject(): CosmosEncodedTx {
    const { signDoc, msg } = this
    return { mode: 'msgs' in signDoc ? 'amino' : 'direct', signDoc, ...(msg && { msg }) }
  }
}

/** Of `cosmos.tx.v1beta1.AuthInfo`. */
const feeParts = message({ fees: repeated(2, hex), tips: repeated(3, hex) })

/** Written twice, a fee has the coins of both for the chain, and here those of the second one. */
function checkIsWrittenOnce(authInfoBytes: Uint8Array): void {
  const { fees = [], tips = [] } = feeParts.decode(authInfoBytes)
  if (fees.length > 1 || tips.length > 1) {
    throw new KelvraLocalError('The fee of the transaction can’t be read')
  }
}

export function readDirectSignDoc(signDoc: CosmosDirectSignDocHex): { txBody: TxBody; authInfo: AuthInfo } {
  const authInfoBytes = hexToBytes(signDoc.authInfoBytes)
  checkIsWrittenOnce(authInfoBytes)
  return { txBody: TxBody.decode(hexToBytes(signDoc.bodyBytes)), authInfo: AuthInfo.decode(authInfoBytes) }
}
