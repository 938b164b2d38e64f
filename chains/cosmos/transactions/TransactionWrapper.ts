import { AuthInfo, TxBody } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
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

export const readDirectSignDoc = ({ bodyBytes, authInfoBytes }: CosmosDirectSignDocHex) => ({
  txBody: TxBody.decode(hexToBytes(bodyBytes)),
  authInfo: AuthInfo.decode(hexToBytes(authInfoBytes)),
})
